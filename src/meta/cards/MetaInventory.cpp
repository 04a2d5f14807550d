/*
 * Keeps the player's found cards in memory and in his saves, with the totals that follow from
 * them. LoadCards builds the list from the saved records; later acts change a card's _data, save
 * it and end in UpdateSums, which recomputes power, profit and the two flags from the whole list.
 * Changes of level, star or copies pass through OnStatsUpdated, changes of slot through SetSlot.
 * The random draws pick from the cards that the current park allows.
 */
#include "meta/cards/MetaInventory.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "analytics/events/MetaEvents.h"
#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "meta/balance/CoreLevel.h"
#include "meta/cards/MetaBuffStats.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "saves/cloud/CloudBootstrapPart.h"

static const ServiceKind<MetaInventory> metaInventoryKind;

void MetaInventory::Construct(CloudBootstrapPart& cloudBootstrapPart) {
    _lifetime.Add(cloudBootstrapPart.CloudGameReload.Subscribe([this] { LoadCards(); }));
    LoadCards();
}

// Whoever mended a record by hand, or had a newer game, gets what the tables allow.
static void ClampTo(const MetaConfig& config, MetaCardData& data) {
    // Stars come first, as they bound the level: at star level 1 a saved level 50 becomes 39.
    data.Stars = std::clamp(data.Stars, 0, config.MaxStarLevelIndex());
    data.Level = std::clamp(data.Level, 0, MetaConfig::GetMaxLevel(data.Stars) - 1);
    data.Duplicates = std::max(data.Duplicates, 0);
    data.AssignedSlot = std::clamp(data.AssignedSlot, 0, MetaConfig::SlotsAmount);
}

void MetaInventory::LoadCards() {
    // With the list emptied, CardIn below sees just the cards loaded in this pass, not those of an
    // earlier load.
    _cards.Clear();
    for (const MetaCardConfig& config : _needs->metaConfig.Cards()) {
        MetaCardData data;
        if (!LoadRecord(_needs->prefsManager, config._title, data)) continue;
        ClampTo(_needs->metaConfig, data);
        data.Id = config._title;
        // Of two records that claim one slot, the card earlier in the table keeps it. Slot 0 is
        // left out of the test, because many cards may be without a slot.
        if (data.AssignedSlot > 0 && CardIn(data.AssignedSlot)) data.AssignedSlot = 0;
        const auto card = std::make_shared<MetaCard>(config, _needs->metaConfig, data);
        config.Buff->Publish(_needs->metaBuffStats, card->BuffValue());
        _cards.Add(card);
    }
    UpdateSums();
}

void MetaInventory::Save(const MetaCard& card) const {
    SaveRecord(_needs->prefsManager, card.Config._title, card.Data());
}

void MetaInventory::UpdateSums() {
    int power = 0;
    float buff = 0;
    for (const Card& card : _cards) {
        if (card->AssignedSlot.Get() == 0) continue;
        power += card->Power();
        buff += card->BuffValue();
    }
    _currentPower.Set(power);
    _needs->metaBuffStats.CurrentProfitBuff.Set(buff);
    _upgradeAvailable.Set(std::ranges::any_of(_cards, [](const Card& card) { return card->CanUpgradeStarLevel(); }));
    _hasMoreToFind.Set(std::ranges::any_of(_needs->metaConfig.Cards(), [this](const MetaCardConfig& config) {
        const Card found = Find(config);
        return CanBeFound(config) && (!found || found->NeedsCopies());
    }));
}

bool MetaInventory::CanUpgrade(const MetaCard& card) const {
    return card.CanUpgrade(_needs->gameStats.InvestCoins.Get());
}

bool MetaInventory::CanUpgradeAny() const {
    return std::ranges::any_of(_cards, [this](const Card& card) { return CanUpgrade(*card); });
}

const Reactive<float>& MetaInventory::CurrentProfitBuff() const { return _needs->metaBuffStats.CurrentProfitBuff; }

MetaInventory::Card MetaInventory::Find(const MetaCardConfig& config) const {
    // Compares addresses, so the config must be the one in MetaConfig's table; a copy of it is
    // never found.
    const auto card = std::ranges::find_if(_cards, [&](const Card& found) { return &found->Config == &config; });
    return card == _cards.end() ? nullptr : *card;
}

MetaInventory::Card MetaInventory::CardIn(int slot) const {
    const auto card = std::ranges::find_if(_cards, [&](const Card& it) { return it->AssignedSlot.Get() == slot; });
    return card == _cards.end() ? nullptr : *card;
}

bool MetaInventory::HasFreeSlot() const {
    const int open = MetaConfig::GetCardSlotAmount(GetCoreLevel(_needs->prefsManager));
    for (int slot = 1; slot <= open; ++slot)
        if (!CardIn(slot)) return true;
    return false;
}

std::vector<MetaInventory::Card> MetaInventory::SortedCards() const {
    std::vector<Card> sorted(_cards.begin(), _cards.end());
    std::ranges::sort(sorted, {}, [](const Card& card) {
        // false sorts before true, so cards in slots lead; the minus puts level 9 ahead of level
        // 3, and the address settles ties by place in the table.
        return std::tuple(card->AssignedSlot.Get() == 0, -card->Level(), &card->Config);
    });
    return sorted;
}

std::vector<const MetaCardConfig*> MetaInventory::LockedCards() const {
    std::vector<const MetaCardConfig*> locked;
    for (const MetaCardConfig& config : _needs->metaConfig.Cards())
        if (!Find(config)) locked.push_back(&config);
    return locked;
}

bool MetaInventory::CanBeFound(const MetaCardConfig& config) const {
    return config.UnlockLevel <= _needs->gameStats.LevelNumber();
}

bool MetaInventory::NextParkHasNew() const {
    return std::ranges::count(_needs->metaConfig.Cards(), _needs->gameStats.LevelNumber() + 1,
                              &MetaCardConfig::UnlockLevel) > 0;
}

// The order counts: shared buff values and sums are renewed before StatsUpdated, so whoever
// listens reads the new ones.
void MetaInventory::OnStatsUpdated(MetaCard& card) {
    Save(card);
    card.Config.Buff->Publish(_needs->metaBuffStats, card.BuffValue());
    UpdateSums();
    card.StatsUpdated.Raise();
}

MetaInventory::Card MetaInventory::AddItem(const MetaCardConfig& config) {
    const PrefsManager::Batch together(_needs->prefsManager);
    if (const Card known = Find(config)) {
        ++known->_data.Duplicates;
        OnStatsUpdated(*known);
        return known;
    }
    const auto card = std::make_shared<MetaCard>(config, _needs->metaConfig, MetaCardData{.Id = config._title});
    // This runs while the card isn't in the list yet, so its sums leave the card out; the second
    // UpdateSums counts it, before NewCardOpened tells of it.
    OnStatsUpdated(*card);
    _cards.Add(card);
    UpdateSums();
    NewCardOpened.Raise(card);
    return card;
}

bool MetaInventory::Upgrade(MetaCard& card) {
    Reactive<double>& coins = _needs->gameStats.InvestCoins;
    if (!card.CanUpgrade(coins.Get())) return false;
    const PrefsManager::Batch together(_needs->prefsManager);
    // Read before the level rises, while it is still the price of the level being bought.
    const double price = card.UpgradePrice();
    ++card._data.Level;
    coins.Set(std::max(coins.Get() - price, 0.));
    OnStatsUpdated(card);
    SendEventToAnalytics("level_upgrade", card);
    return true;
}

bool MetaInventory::UpgradeStarLevel(MetaCard& card) {
    if (!card.CanUpgradeStarLevel()) return false;
    const PrefsManager::Batch together(_needs->prefsManager);
    // The amount is read at the old star level, so the copies go before the star is added.
    card._data.Duplicates -= card.DuplicatesAmountToUpgrade();
    ++card._data.Stars;
    OnStatsUpdated(card);
    SendEventToAnalytics("star_level_upgrade", card);
    return true;
}

// The slot is kept twice: _data goes into the save, while the reactive AssignedSlot is what CardIn
// and UpdateSums read. UpdateSums must therefore follow the Set.
void MetaInventory::SetSlot(MetaCard& card, int slot) {
    card._data.AssignedSlot = slot;
    Save(card);
    card.AssignedSlot.Set(slot);
    UpdateSums();
    SendEventToAnalytics(slot > 0 ? "assignment" : "remove", card);
}

bool MetaInventory::PutIntoSlot(MetaCard& card, int slot) {
    const int open = MetaConfig::GetCardSlotAmount(GetCoreLevel(_needs->prefsManager));
    if (slot < 1 || slot > open || card.AssignedSlot.Get() == slot) return false;
    const PrefsManager::Batch together(_needs->prefsManager);
    // The card there goes out rather than swapping places: moving a card from slot 1 to 2 sends
    // the one in 2 to slot 0 and leaves 1 empty.
    if (const Card before = CardIn(slot)) TakeOutOfSlot(*before);
    SetSlot(card, slot);
    return true;
}

void MetaInventory::TakeOutOfSlot(MetaCard& card) {
    const PrefsManager::Batch together(_needs->prefsManager);
    if (card.AssignedSlot.Get() > 0) SetSlot(card, 0);
}

void MetaInventory::OnCoreLevelUpped() {
    for (const Card& card : _cards) TakeOutOfSlot(*card);
    // SetSlot doesn't run when the slots were empty already, so the flags are renewed here in any
    // case. CanBeFound reads LevelNumber, which must have risen by then for the new park's cards
    // to count.
    UpdateSums(); // others can be found there
}

template <class Fits>
const MetaCardConfig* MetaInventory::Draw(const Fits& fits) const {
    std::vector<const MetaCardConfig*> fitting;
    for (const MetaCardConfig& config : _needs->metaConfig.Cards())
        if (CanBeFound(config) && fits(config)) fitting.push_back(&config);
    return PickAny(_needs->random, "MetaCard", fitting);
}

const MetaCardConfig* MetaInventory::GetRandomConfig() const {
    return Draw([](const MetaCardConfig&) { return true; });
}

const MetaCardConfig* MetaInventory::GetRandomConfigOf(MetaCardType type) const {
    return Draw([type](const MetaCardConfig& config) { return config.Type == type; });
}

const MetaCardConfig* MetaInventory::GetRandomConfigFromNotFound() const {
    return Draw([this](const MetaCardConfig& config) { return !Find(config); });
}

const MetaCardConfig* MetaInventory::GetRandomConfigFromFound() const {
    const auto isGrowing = [this](const MetaCardConfig& config) {
        const Card card = Find(config);
        // 2 is the highest of the three star levels that CheckSettings demands, so cards at it are
        // passed over while another found one can still grow. If none can, any found card that
        // this park allows will do.
        return card && card->Stars() < 2;
    };
    const MetaCardConfig* growing = Draw(isGrowing);
    return growing ? growing : Draw([this](const MetaCardConfig& config) { return Find(config) != nullptr; });
}

void MetaInventory::SendEventToAnalytics(const char* interaction, const MetaCard& card) const {
    // Reports count levels and stars from 1: a card at level 0 and star level 0 is sent as 1 and
    // 1.
    _needs->metaEvents.OnMetaCardInteraction(interaction, card.Config._title,
                                             boost::describe::enum_to_string(card.Config.MetaCardRarity, ""),
                                             card.Level() + 1, card.Stars() + 1, card.Power());
}
