/*
 * Keeps the owned pieces, the plans and the map of worn pieces in step with their saved records.
 * Load fills them from the store, at construction and again when the cloud signals a reload. Later
 * changes alter the data, save the whole list and raise signals, while a subscription on each item
 * saves when its Viewed flag changes. A worn piece is marked twice, by its Applied flag, which is
 * saved, and by its entry in _appliedItems, so both have to change together.
 */
#include "outfits/inventory/MInventory.h"

#include <spdlog/spdlog.h>

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "analytics/events/OutfitEvents.h"
#include "engine/content/Services.h"
#include "outfits/inventory/OutfitOffer.h"
#include "outfits/inventory/SavedOutfits.h"
#include "outfits/items/OutfitsConfig.h"
#include "saves/ListWrapper.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/RecordList.h"
#include "saves/Records.h"
#include "saves/cloud/CloudBootstrapPart.h"

namespace PrefKeys {
static const PrefKey<std::string> InventoryItems{"InventoryItems"}, BlueprintsKey{"BlueprintsKey"},
    GrantedSets{"GrantedSets"}, GrantedItems{"m_inventory_granted_items"};
static const PrefKey<int> IsItemAppliedOnce{"m_inventory_is_item_applied_once"},
    IsItemUpgradedOnce{"m_inventory_is_item_upgraded_once"};
} // namespace PrefKeys

static const ServiceKind<MInventory> mInventoryKind;

template <class Term>
static std::string NameOf(Term term) {
    return boost::describe::enum_to_string(term, "");
}

void MInventory::Construct(CloudBootstrapPart& cloudBootstrapPart) {
    Load();
    _lifetime.Add(cloudBootstrapPart.CloudGameReload.Subscribe([this] { Load(); }));
    // Subscribed after the first Load, so what was already worn at the start isn't reported as put
    // on.
    _lifetime.Add(_appliedItems.Added.Subscribe([this](OutfitBodyPart, const Item& item) { ReportPutOn(*item); }));
}

// Whoever follows what is worn takes it off first, so that nothing counts twice. Loading itself saves nothing.
void MInventory::Load() {
    _observed.Clear();
    // WornItems returns a copy, because Remove changes the map that it is read from.
    for (const Item& worn : WornItems()) _appliedItems.Remove(worn->BodyPart());
    _blueprints.Clear();
    _items.Clear();
    GrantedSets.Clear();

    _unreadBlueprints = LoadEntries(_needs->prefsManager, PrefKeys::BlueprintsKey);
    // A record that loads is erased here. What remains couldn't be read, and SaveBlueprints writes
    // it back as it is.
    std::erase_if(_unreadBlueprints, [this](const std::string& record) { return LoadBlueprint(record); });
    _unreadItems = LoadEntries(_needs->prefsManager, PrefKeys::InventoryItems);
    std::erase_if(_unreadItems, [this](const std::string& record) { return LoadItem(record); });

    ListWrapper<OutfitSet> sets;
    LoadRecord(_needs->prefsManager, PrefKeys::GrantedSets, sets);
    for (const OutfitSet set : sets.List) GrantedSets.Add(set);
    ListWrapper<OutfitItemConfig::UniqueItem> pieces;
    LoadRecord(_needs->prefsManager, PrefKeys::GrantedItems, pieces);
    _grantedItems = std::move(pieces.List);

    // Subscribed only now, or each set added above would save a list that is still half filled.
    _observed.Add(GrantedSets.Added.Subscribe([this](OutfitSet, int) {
        SaveRecord(_needs->prefsManager, PrefKeys::GrantedSets, ListWrapper{GrantedSets.Items()});
    }));
    for (const Item& item : _items) Observe(*item);
    for (const Blueprint& blueprint : _blueprints) Observe(*blueprint);
}

bool MInventory::LoadItem(const std::string& record) {
    SavedOutfitItem saved;
    // Older records are told apart by this field name. They count experience from the start of the
    // current level, not as a total.
    const bool isOld = record.find("\"GainedExperience\"") != record.npos;
    OldSavedOutfitItem old;
    if (isOld ? !ReadRecord(PrefKeys::InventoryItems, record, old)
              : !ReadRecord(PrefKeys::InventoryItems, record, saved))
        return false;
    if (isOld) saved = {old.SetId, old.BodyPartId, old.Level, {}, old.Viewed, old.Applied, false};
    Item item = FromSaved(saved, _needs->outfitsConfig);
    if (item && isOld) {
        // The first item only supplies the level and rarity needed here; the second carries the
        // total. If the level requires 100 and 20 were gained since, that is 120.
        saved.Experience.Value =
            _needs->outfitsConfig.UpgradesConfig().GetRequiredExperience(item->Data.Level.Get(), item->Rarity()) +
            static_cast<float>(old.GainedExperience.Value);
        item = FromSaved(saved, _needs->outfitsConfig);
    }
    if (!item) return false;
    // If two records claim the same body part, the first keeps it and the later piece is owned but
    // not worn.
    item->Data.Applied = saved.Applied && !_appliedItems.Contains(item->BodyPart());
    _items.Add(item);
    if (item->Data.Applied) _appliedItems.Set(item->BodyPart(), item);
    return true;
}

bool MInventory::LoadBlueprint(const std::string& record) {
    SavedBlueprint saved;
    if (!ReadRecord(PrefKeys::BlueprintsKey, record, saved)) return false;
    const auto piece = PieceOf(_needs->outfitsConfig, saved.SetId, saved.BodyPartId);
    const ItemBlueprintConfig* config =
        piece ? _needs->outfitsConfig.GetBlueprint(piece->Set, piece->BodyPart) : nullptr;
    if (!config) return false;
    const auto blueprint = std::make_shared<ItemBlueprint>(*config);
    blueprint->Data.Viewed.Set(saved.Viewed.Value);
    _blueprints.Add(blueprint);
    return true;
}

void MInventory::SaveItems() const {
    std::vector<std::string> records;
    for (const Item& item : _items) records.push_back(WriteRecord(ToSaved(*item)));
    // Without these the new list would hold only the known pieces, and the unread records would be
    // lost.
    records.insert(records.end(), _unreadItems.begin(), _unreadItems.end());
    SaveEntries(_needs->prefsManager, PrefKeys::InventoryItems, records);
}

void MInventory::SaveBlueprints() const {
    std::vector<std::string> records;
    for (const Blueprint& blueprint : _blueprints)
        records.push_back(WriteRecord(SavedBlueprint{NameOf(blueprint->Set()),
                                                     NameOf(blueprint->BodyPart()),
                                                     {blueprint->Data.Viewed.Get()},
                                                     blueprint->SetPartID()}));
    records.insert(records.end(), _unreadBlueprints.begin(), _unreadBlueprints.end());
    SaveEntries(_needs->prefsManager, PrefKeys::BlueprintsKey, records);
}

// Load drops these subscriptions and makes new ones, but a piece that is added later has to be
// observed by the method that adds it.
void MInventory::Observe(const OutfitItem& item) {
    _observed.Add(item.Data.Viewed.SubscribeChanges([this](bool) { SaveItems(); }));
}
void MInventory::Observe(const ItemBlueprint& blueprint) {
    _observed.Add(blueprint.Data.Viewed.SubscribeChanges([this](bool) { SaveBlueprints(); }));
}

std::vector<MInventory::Item> MInventory::WornItems() const {
    std::vector<Item> worn;
    for (const auto& [bodyPart, item] : _appliedItems) worn.push_back(item);
    return worn;
}

bool MInventory::Has(const OutfitItemConfig& piece) const {
    // Compares addresses, so a copy of the config wouldn't match.
    return std::ranges::any_of(_items, [&piece](const Item& item) { return &item->Config == &piece; });
}
bool MInventory::IsGranted(const OutfitItemConfig& piece) const {
    return std::ranges::count(_grantedItems, piece.Unique()) > 0;
}
bool MInventory::IsItemAppliedOnce() const { return _needs->prefsManager.HasKey(PrefKeys::IsItemAppliedOnce); }
bool MInventory::IsItemUpgradedOnce() const { return _needs->prefsManager.HasKey(PrefKeys::IsItemUpgradedOnce); }

MInventory::Item MInventory::AddNewItem(const OutfitItemConfig& config) {
    const PrefsManager::Batch together(_needs->prefsManager);
    const auto item = std::make_shared<OutfitItem>(config);
    item->Data.Experience.Set(_needs->outfitsConfig.UpgradesConfig().GetExperienceByRarity(config.Rarity));
    // Has to be asked before the piece joins _grantedItems below: the first copy ever is new to
    // the player, a later one counts as seen.
    item->Data.Viewed.Set(IsGranted(config));
    if (!IsGranted(config)) {
        _grantedItems.push_back(config.Unique());
        SaveRecord(_needs->prefsManager, PrefKeys::GrantedItems, ListWrapper{_grantedItems});
    }
    Observe(*item);
    _items.Add(item);
    SaveItems();
    return item;
}

MInventory::Blueprint MInventory::AddBlueprint(const ItemBlueprintConfig& config) {
    const PrefsManager::Batch together(_needs->prefsManager);
    const auto blueprint = std::make_shared<ItemBlueprint>(config);
    Observe(*blueprint);
    _blueprints.Add(blueprint);
    SaveBlueprints();
    return blueprint;
}

// The piece stays in _grantedItems, so the next copy arrives already viewed.
void MInventory::TakeBack(const Item& item) {
    if (_items.Remove(item)) SaveItems();
}
void MInventory::TakeBack(const Blueprint& blueprint) {
    if (_blueprints.Remove(blueprint)) SaveBlueprints();
}

// The plans and the two flags for the first applied and upgraded item keep their keys. Load then
// rebuilds everything from what is left.
void MInventory::Forget() {
    const PrefsManager::Batch together(_needs->prefsManager);
    for (const auto& key : {PrefKeys::InventoryItems, PrefKeys::GrantedSets, PrefKeys::GrantedItems})
        _needs->prefsManager.DeleteKey(key);
    Load();
}

void MInventory::ApplyItem(const Item item) {
    const PrefsManager::Batch together(_needs->prefsManager);
    // The copy keeps the old item alive while TakeOff removes the map entry that worn points to. A
    // piece that is worn already is taken off and put on again.
    if (const Item* worn = _appliedItems.Find(item->BodyPart())) TakeOff(Item(*worn));
    item->Data.Applied = true;
    SaveItems();
    _needs->prefsManager.SetInt(PrefKeys::IsItemAppliedOnce, 1);
    _appliedItems.Set(item->BodyPart(), item);
}

// Best means the most experience, and a tie goes to the earlier piece: of copies with 10, 40 and
// 40, the second is put on. A body part for which the set has no owned piece keeps what it wears.
void MInventory::ApplySet(OutfitSet set) {
    for (const auto part : {OutfitBodyPart::Head, OutfitBodyPart::Body, OutfitBodyPart::Legs}) {
        Item best;
        for (const Item& item : _items)
            if (item->Set() == set && item->BodyPart() == part &&
                (!best || item->Data.Experience.Get() > best->Data.Experience.Get()))
                best = item;
        if (best) ApplyItem(best);
    }
}

void MInventory::RemoveAppliedItem(const Item item) {
    const PrefsManager::Batch together(_needs->prefsManager);
    TakeOff(item);
    Report("remove", *item);
}

// The flag is cleared before the save, since SaveItems writes the items and not the map. The entry
// is removed by body part alone, so the item passed in has to be the one worn there.
void MInventory::TakeOff(const Item& worn) {
    worn->Data.Applied = false;
    SaveItems();
    _appliedItems.Remove(worn->BodyPart());
}

// An item with 30 and salvaged pieces with 10 and 20 come to 60, and the level is what 60 reaches
// at the upgraded item's rarity.
MInventory::Outcome MInventory::CalculateUpgradeOutcome(const OutfitItem& item,
                                                        const std::vector<Item>& salvaged) const {
    float total = 0;
    for (const Item& one : salvaged) total += one->Data.Experience.Get();
    total += item.Data.Experience.Get();
    return {_needs->outfitsConfig.UpgradesConfig().GetLevel(total, item.Rarity()), total};
}

void MInventory::UpgradeItem(const Item& item, const std::vector<Item>& salvaged) {
    Upgrade(item, salvaged, CalculateUpgradeOutcome(*item, salvaged));
}
// The experience becomes exactly what toLevel requires. What the salvaged pieces hold isn't added,
// yet they are used up.
void MInventory::UpgradeItem(const Item& item, const std::vector<Item>& salvaged, int toLevel) {
    Upgrade(item, salvaged,
            {toLevel, _needs->outfitsConfig.UpgradesConfig().GetRequiredExperience(toLevel, item->Rarity())});
}
// No pieces are passed on as used up, so none is removed or reported. From 30 with one salvaged
// piece of 20, UpgradeItem gives 50, and this call after it gives 70.
void MInventory::UpgradeItemBonus(const Item& item, const std::vector<Item>& salvaged) {
    Upgrade(item, {}, CalculateUpgradeOutcome(*item, salvaged));
}

void MInventory::Upgrade(const Item& item, const std::vector<Item>& usedUp, Outcome outcome) {
    const PrefsManager::Batch together(_needs->prefsManager);
    // Reported before the level changes, so the event carries the old one.
    Report("update", *item);
    for (const Item& one : usedUp) Report("use_to_upgrade", *one);
    _needs->prefsManager.SetInt(PrefKeys::IsItemUpgradedOnce, 1);
    const BuffActivationParameters levels{outcome.level, item->Data.Level.Get()};
    item->Data.Level.Set(outcome.level);
    item->Data.Experience.Set(outcome.experience);
    for (const Item& one : usedUp) _items.Remove(one);
    if (item->Data.Applied) AppliedItemBuffUpgraded.Raise(item, levels);
    SaveItems();
    if (!usedUp.empty()) Salvaged.Raise(static_cast<int>(usedUp.size()));
    ItemWasUpgraded.Raise();
}

// The copies that were upgraded the least, worn or not.
std::vector<MInventory::Item> MInventory::UsedToForge(const ItemBlueprintConfig& config) const {
    std::vector<Item> left = _items.Items(), used;
    for (const OutfitItemConfig* piece : config.Recipe) {
        // False sorts before true, so copies of this piece come first, the least experienced
        // leading. With copies at 40, 10 and 25, a recipe that names the piece twice takes 10,
        // then 25, as each chosen copy leaves the list.
        const auto copy = std::ranges::min_element(left, {}, [piece](const Item& item) {
            return std::pair(&item->Config != piece, item->Data.Experience.Get());
        });
        // With no copy left, the minimum is some other piece, which must not be used. The result
        // stays shorter than the recipe, which is how CanForge notices.
        if (copy == left.end() || &(*copy)->Config != piece) continue;
        used.push_back(*copy);
        left.erase(copy);
    }
    return used;
}

bool MInventory::CanForge(const ItemBlueprintConfig& config) const {
    return UsedToForge(config).size() == config.Recipe.size();
}

MInventory::Item MInventory::ForgeItem(const Blueprint& blueprint) {
    if (!_blueprints.Contains(blueprint) || !CanForge(blueprint->Config)) {
        spdlog::warn("{} isn't forged: something for it is missing", blueprint->SetPartID());
        return nullptr;
    }
    const PrefsManager::Batch together(_needs->prefsManager);
    _blueprints.Remove(blueprint);
    SaveBlueprints();
    // The pieces are chosen once, before the loop, so removing them doesn't disturb it. A worn one
    // is taken off first, or the map would still hold a piece that is no longer owned.
    for (const Item& used : UsedToForge(blueprint->Config)) {
        if (used->Data.Applied) RemoveAppliedItem(used);
        _items.Remove(used);
    }
    const Item forged = AddNewItem(*blueprint->Config.ResultItem);
    ItemForged.Raise(forged);
    return forged;
}

const OutfitItemConfig* MInventory::GetItemByRarity(OutfitRarity rarity) const {
    return _needs->outfitsConfig.GetItemByRarity(rarity, _needs->random);
}
const ItemBlueprintConfig* MInventory::GetBlueprintByRarity(OutfitRarity rarity) const {
    return _needs->outfitsConfig.GetBlueprintByRarity(rarity, _needs->random);
}
const OutfitItemConfig* MInventory::GetOfferItem() const {
    return OutfitOffer(_items.Items(), _needs->outfitsConfig, _needs->random).Pick();
}

void MInventory::ReportPutOn(const OutfitItem& item) const {
    Report("put_on", item);
    const auto isOfSet = [&item](const Item& worn) { return worn->Set() == item.Set(); };
    // The map holds one piece for each body part, so three of one set mean that head, body and
    // legs all match. With two of them, only put_on is sent.
    if (std::ranges::count_if(WornItems(), isOfSet) == 3)
        _needs->outfitEvents.OnSetInteraction("worn", NameOf(item.Set()));
}

void MInventory::Report(std::string_view interactionType, const OutfitItem& item) const {
    _needs->outfitEvents.OnClothInteraction(interactionType, item.SetPartID(), NameOf(item.Rarity()),
                                            item.Data.Level.Get());
}
