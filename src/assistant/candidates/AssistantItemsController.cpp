/*
 * Fills the list of candidates for a visit, tracks which one is looked at, and switches the
 * effects of his clothes on and off. Candidates come from fixed first sets, from saved records or
 * from weighted draws, and the draws share a counter that brings a legendary one from time to
 * time. Construct has to run before the rest, as it loads that counter and creates the park buffs.
 * The pieces at work are held apart from the candidates, so a new list can be made while the old
 * effects still wait to be removed.
 */
#include "assistant/candidates/AssistantItemsController.h"

#include <algorithm>
#include <set>

#include "assistant/visits/AssistantConfig.h"
#include "assistant/visits/AssistantKeys.h"
#include "engine/content/Services.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "outfits/items/OutfitItem.h"
#include "park/employees/OutfitBuffInfluenceInfo.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/RecordList.h"
#include "saves/Records.h"

static const ServiceKind<AssistantItemsController> assistantItemsControllerKind;

static const PrefKey<int> LegendaryCounter{"SA_LegendaryAssistantCounter"};
static const PrefKey<int> NextLegendaryAmount{"AssistantNextLegendaryAmount"};

void AssistantItemsController::Construct() {
    _buffs.emplace(ParkOutfitBuffs::Needs{_needs->outfitsConfig, _needs->outfitBuffStats, _needs->mIncomeBoostSources});
    _legendaryAssistantCounter = _needs->prefsManager.GetInt(LegendaryCounter);
    _nextLegendaryAmount = _needs->prefsManager.GetInt(NextLegendaryAmount);
    // Zero or less counts as no threshold drawn yet.
    if (_nextLegendaryAmount <= 0) DrawNextLegendaryAmount();
}

// The threshold is saved as soon as it is drawn, so a restart keeps it instead of drawing another.
void AssistantItemsController::DrawNextLegendaryAmount() {
    const auto [from, below] = _needs->assistantConfig.LegendaryAssistantChanceWindow;
    _nextLegendaryAmount = _needs->random.Whole("LegendaryAssistant", from, below);
    _needs->prefsManager.SetInt(NextLegendaryAmount, _nextLegendaryAmount);
}

void AssistantItemsController::GenerateAssistantLoots() {
    const PrefsManager::Batch together(_needs->prefsManager);
    const auto records = LoadEntries(_needs->prefsManager, AssistantKeys::Cache);
    _outfits.clear();
    for (int i = 0; i < _needs->assistantConfig.AssistantsAmount; ++i) {
        // The flag is set only after the loop, so in the first visit every place gets its tutorial
        // set. Later, places beyond the saved records are filled with new candidates: with two
        // records and three places, the third is drawn.
        if (_needs->prefsManager.GetInt(AssistantKeys::TutorialSetShown) == 0)
            _outfits.push_back(GenerateTutorialOutfit(i));
        else if (i < std::ssize(records))
            _outfits.push_back(LoadOutfit(records[static_cast<std::size_t>(i)]));
        else
            _outfits.push_back(GenerateOutfit());
    }
    _needs->prefsManager.SetInt(AssistantKeys::TutorialSetShown, 1);
    GiveLooks();
    // Called even if the index was 0 already, because SetIndex also tells listeners that the
    // candidates have changed.
    SetIndex(0);
}

AssistantOutfit AssistantItemsController::GenerateTutorialOutfit(int place) const {
    AssistantOutfit outfit;
    outfit.Name = DrawName();
    // Each candidate takes three entries in a row, so place 1 uses entries 3, 4 and 5. The config
    // therefore needs three entries for each of the AssistantsAmount places. A level of 0 or less
    // there means a random one.
    const auto first = _needs->assistantConfig.TutorialSets.begin() + 3 * place;
    for (auto entry = first; entry != first + 3; ++entry) {
        const auto& [piece, level] = *entry;
        outfit.SetItem(&_needs->outfitsConfig.GetItem(piece.Set, piece.BodyPart), piece.BodyPart,
                       level > 0 ? level : _needs->random.Whole("AssistantLevel", 1, 21), _needs->outfitsConfig);
    }
    return outfit;
}

AssistantOutfit AssistantItemsController::GenerateOutfit() {
    const AssistantConfig& config = _needs->assistantConfig;
    // The legendary one is counted too. After him the counter normally stands at 1, so with a
    // threshold of 5 four ordinary candidates follow and the fifth is legendary.
    const bool isLegendary = _legendaryAssistantCounter >= _nextLegendaryAmount;
    AssistantOutfit outfit;
    for (const OutfitBodyPart part : {OutfitBodyPart::Head, OutfitBodyPart::Body, OutfitBodyPart::Legs}) {
        const OutfitRarity rarity = isLegendary
                                        ? DrawRarity(config.LegendaryOfferRarityWeights, 0, OutfitRarity::Legendary)
                                        : DrawRarity(config.RarityWeights, config.NoItemWeight, OutfitRarity::Common);
        const int most = rarity == OutfitRarity::Epic ? 20 : 7;
        outfit.SetItem(_needs->outfitsConfig.GetItem(part, rarity, _needs->random), part,
                       _needs->random.Whole("AssistantLevel", 1, most + 1), _needs->outfitsConfig);
    }
    outfit.Name = DrawName();
    if (isLegendary) {
        // The lowered counter is stored along with the new threshold. If the old, higher count
        // stayed in the prefs, the next start could find the threshold reached again.
        _legendaryAssistantCounter -= _nextLegendaryAmount;
        _needs->prefsManager.SetInt(LegendaryCounter, _legendaryAssistantCounter);
        DrawNextLegendaryAmount();
    }
    ++_legendaryAssistantCounter;
    return outfit;
}

// The map runs in rarity order, and forFirst widens the share of its first rarity. With forFirst
// 40 and weights 30 and 20 the total is 90: a draw of 65 becomes 25, below 30, and gives the
// first; a draw of 75 becomes 35, then 5, and gives the second.
OutfitRarity AssistantItemsController::DrawRarity(const Weights& weights, float forFirst,
                                                  OutfitRarity otherwise) const {
    float total = forFirst;
    for (const auto& [rarity, weight] : weights) total += weight;
    float drawn = _needs->random.Range("AssistantRarity", 0, total) - forFirst;
    for (const auto& [rarity, weight] : weights) {
        if (drawn < weight) return rarity;
        drawn -= weight;
    }
    // Reached when there are no weights, or when the draw lands on the very end of the total.
    return otherwise;
}

// No two are called alike.
std::string AssistantItemsController::DrawName() const {
    std::vector<std::string> names = _needs->assistantConfig.FakeNickNames();
    // Works on a copy, so the config keeps its names. It needs at least as many names as there are
    // candidates, or none is left to pick from.
    for (const AssistantOutfit& other : _outfits) std::erase(names, other.Name);
    return PickAny(_needs->random, "AssistantName", names);
}

// By name, so that who comes back is the same; no two of a visit look alike.
void AssistantItemsController::GiveLooks() {
    const auto& looks = _needs->assistantConfig.Looks;
    std::set<std::size_t> taken;
    for (AssistantOutfit& outfit : _outfits) {
        std::size_t look = 0;
        // With four looks, "Al" sums to 173 and takes look 1; "Bo" sums to 177, also 1, and moves
        // on to 2. There must be at least as many looks as candidates, or the search for a free
        // one would not end.
        for (const char letter : outfit.Name) look += static_cast<unsigned char>(letter);
        while (!taken.insert(look % looks.size()).second) ++look;
        outfit.Look = looks[look % looks.size()];
    }
}

// Somebody new stands in for who can't be read.
AssistantOutfit AssistantItemsController::LoadOutfit(const std::string& record) {
    AssistantOutfitSave save;
    AssistantOutfit outfit;
    // A failed Load can leave a name and some pieces behind, so that outfit is dropped whole.
    if (ReadRecord(AssistantKeys::Cache, record, save) && outfit.Load(save, _needs->outfitsConfig)) return outfit;
    _needs->prefsManager.SetAside(AssistantKeys::Cache, record);
    return GenerateOutfit();
}

void AssistantItemsController::SaveOutfitsToCache() const {
    std::vector<std::string> records;
    for (const AssistantOutfit& outfit : _outfits) records.push_back(WriteRecord(outfit.GetSave()));
    const PrefsManager::Batch together(_needs->prefsManager);
    // The counter already includes these candidates, so it is saved in the same batch as they are.
    _needs->prefsManager.SetInt(LegendaryCounter, _legendaryAssistantCounter);
    SaveEntries(_needs->prefsManager, AssistantKeys::Cache, records);
}

// Among equals the first wins.
int AssistantItemsController::GetBestSetIndex() const {
    const auto best = std::ranges::max_element(_outfits, {}, [this](const AssistantOutfit& outfit) {
        return outfit.GetTotalProfitPercent(_needs->outfitsConfig);
    });
    return static_cast<int>(best - _outfits.begin());
}

// There must be at least one candidate, as the clamp needs an upper bound of 0 or more. Asking for
// the one after the last stays on the last.
void AssistantItemsController::SetIndex(int index) {
    _assistantIndex = std::clamp(index, 0, static_cast<int>(_outfits.size()) - 1);
    AssistantItemsChanged.Raise();
}

// Earlier effects go first, or they would count twice. The pieces are shared pointers, so they
// outlast a cleared candidate list.
void AssistantItemsController::ActivateOutfitBuffs(OutfitBuffInfluenceInfo& wearer) {
    RemoveOutfitBuffs();
    _atWork = CurrentOutfit().Worn();
    _wearer = wearer;
    ApplyToWearer(1);
    for (const auto& item : _atWork) _buffs->PutOn(item);
    _buffs->AddCompletedSetBuff(_atWork);
}

void AssistantItemsController::RemoveOutfitBuffs() {
    if (_atWork.empty()) return;
    // The wearer may be gone by now, but the park buffs still have to be taken off.
    if (_wearer) ApplyToWearer(-1);
    for (const auto& item : _atWork) _buffs->TakeOff(*item);
    _buffs->RemoveCompletedSetBuff();
    _atWork.clear();
}

// Adds with 1 and takes back with -1, as 0.25 and then -0.25. The fraction is worked out anew each
// time, so a piece's level must not change while it is at work.
void AssistantItemsController::ApplyToWearer(float direction) const {
    for (const auto& item : _atWork)
        for (const auto& buff : item->Config.Buffs)
            buff->ApplyToWearer(
                *_wearer, direction * buff->Fraction(item->Data.Level.Get(), _needs->outfitsConfig.UpgradesConfig(),
                                                     item->Rarity()));
}
