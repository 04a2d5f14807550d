#include "assistant/candidates/AssistantItemsController.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "assistant/visits/AssistantConfig.h"
#include "assistant/visits/AssistantKeys.h"
#include "economy/income/IncomeBoostSource.h"
#include "engine/content/Services.h"
#include "engine/frame/Random.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "outfits/items/OutfitItem.h"
#include "outfits/popups/BuffsDescriptionSetter.h"
#include "park/employees/OutfitBuffInfluenceInfo.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/RecordList.h"
#include "saves/Records.h"

static const ServiceKind<AssistantItemsController> assistantItemsControllerKind;

static const PrefKey<int> LegendaryCounter{"SA_LegendaryAssistantCounter"};
static const PrefKey<int> NextLegendaryAmount{"AssistantNextLegendaryAmount"};

void AssistantItemsController::Construct() {
    _buffs.emplace(ParkOutfitBuffs::Needs{_needs->outfitsConfig, _needs->outfitBuffStats});
    _legendaryAssistantCounter = _needs->prefsManager.GetInt(LegendaryCounter);
    _nextLegendaryAmount = _needs->prefsManager.GetInt(NextLegendaryAmount);
    if (_nextLegendaryAmount <= 0) DrawNextLegendaryAmount();
}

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
        if (_needs->prefsManager.GetInt(AssistantKeys::TutorialSetShown) == 0)
            _outfits.push_back(GenerateTutorialOutfit(i));
        else if (i < std::ssize(records))
            _outfits.push_back(LoadOutfit(records[static_cast<std::size_t>(i)]));
        else
            _outfits.push_back(GenerateOutfit());
    }
    _needs->prefsManager.SetInt(AssistantKeys::TutorialSetShown, 1);
    GiveLooks();
    SetIndex(0);
}

AssistantOutfit AssistantItemsController::GenerateTutorialOutfit(int place) const {
    AssistantOutfit outfit;
    outfit.Name =
        _needs->assistantConfig.FakeNickNames().at(static_cast<std::size_t>(place)); // also when they come again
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
        _legendaryAssistantCounter -= _nextLegendaryAmount;
        _needs->prefsManager.SetInt(LegendaryCounter, _legendaryAssistantCounter);
        DrawNextLegendaryAmount();
    }
    ++_legendaryAssistantCounter;
    return outfit;
}

OutfitRarity AssistantItemsController::DrawRarity(const Weights& weights, float forFirst,
                                                  OutfitRarity otherwise) const {
    float total = forFirst;
    for (const auto& [rarity, weight] : weights) total += weight;
    float drawn = _needs->random.Range("AssistantRarity", 0, total) - forFirst;
    for (const auto& [rarity, weight] : weights) {
        if (drawn < weight) return rarity;
        drawn -= weight;
    }
    return otherwise;
}

// No two are called alike.
std::string AssistantItemsController::DrawName() const {
    std::vector<std::string> names = _needs->assistantConfig.FakeNickNames();
    for (const AssistantOutfit& other : _outfits) std::erase(names, other.Name);
    return names.empty() ? "" : _needs->random.Pick("AssistantName", names);
}

// By name, so that who comes back is the same; no two of a visit look alike.
void AssistantItemsController::GiveLooks() {
    const auto& looks = _needs->assistantConfig.Looks;
    std::set<std::size_t> taken;
    for (AssistantOutfit& outfit : _outfits) {
        std::size_t look = 0;
        for (const char letter : outfit.Name) look += static_cast<unsigned char>(letter);
        while (!taken.insert(look % looks.size()).second) ++look;
        outfit.Look = looks[look % looks.size()];
    }
}

// Somebody new stands in for who can't be read.
AssistantOutfit AssistantItemsController::LoadOutfit(const std::string& record) {
    AssistantOutfitSave save;
    AssistantOutfit outfit;
    if (ReadRecord(AssistantKeys::Cache, record, save) && outfit.Load(save, _needs->outfitsConfig)) return outfit;
    _needs->prefsManager.SetAside(AssistantKeys::Cache, record);
    return GenerateOutfit();
}

void AssistantItemsController::SaveOutfitsToCache() const {
    std::vector<std::string> records;
    for (const AssistantOutfit& outfit : _outfits) records.push_back(WriteRecord(outfit.GetSave()));
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->prefsManager.SetInt(LegendaryCounter, _legendaryAssistantCounter);
    SaveEntries(_needs->prefsManager, AssistantKeys::Cache, records);
}

int AssistantItemsController::GetBestSetIndex() const {
    const auto best = std::ranges::max_element(_outfits, {}, [this](const AssistantOutfit& outfit) {
        return outfit.GetTotalProfitPercent(_needs->outfitsConfig);
    });
    return static_cast<int>(best - _outfits.begin());
}

// What he wears adds to what the player's own clothes bring: the better those are, the less guests notice him. Who
// works already keeps to the number that was promised, whatever the player puts on.
int AssistantItemsController::GetGuestsPayMore(const AssistantOutfit& outfit) const {
    if (!_atWork.empty() && &outfit == &CurrentOutfit()) return _promised;
    const auto percentOf = [this](const std::vector<AssistantOutfit::Item>& worn) {
        return BuffsDescriptionSetter::GetAllProfitPercent(worn, _needs->outfitsConfig);
    };
    const float withoutHim = _needs->outfitBuffStats.AllProfitMultiplier.Get() - percentOf(_atWork) / 100;
    return static_cast<int>(std::lrint(percentOf(outfit.Worn()) / withoutHim));
}

std::string AssistantItemsController::ProfitText(const AssistantOutfit& outfit) const {
    return "+" + std::to_string(GetGuestsPayMore(outfit)) + "%";
}

void AssistantItemsController::SetIndex(int index) {
    _assistantIndex = std::clamp(index, 0, static_cast<int>(_outfits.size()) - 1);
    AssistantItemsChanged.Raise();
}

void AssistantItemsController::ActivateOutfitBuffs(OutfitBuffInfluenceInfo& wearer) {
    RemoveOutfitBuffs();
    _promised = GetGuestsPayMore(CurrentOutfit());
    _atWork = CurrentOutfit().Worn();
    _wearer = wearer;
    ApplyToWearer(1);
    for (const auto& item : _atWork) _buffs->PutOn(item);
    _buffs->AddCompletedSetBuff(_atWork);
    ListIncome();
}

// In one line, with the number that he promised: his pieces add up to more beside the player's own.
void AssistantItemsController::ListIncome() {
    if (_promised == 0) return;
    _listed = std::make_shared<IncomeBoostSource>();
    _listed->Type = IncomeBoostSource::BoostType::OutfitsBoost;
    _listed->Icon = "models/assistant/Shower";
    _listed->Description = "AssistantPlace";
    _listed->Multiplier.Set(0);
    _listed->Percentage = [this] { return static_cast<float>(_promised); };
    _needs->mIncomeBoostSources.BoostSourceRegistered.Raise(_listed);
}

void AssistantItemsController::RemoveOutfitBuffs() {
    if (_atWork.empty()) return;
    if (_wearer) ApplyToWearer(-1);
    for (const auto& item : _atWork) _buffs->TakeOff(*item);
    _buffs->RemoveCompletedSetBuff();
    if (_listed) _needs->mIncomeBoostSources.BoostSourceDisposed.Raise(std::exchange(_listed, nullptr));
    _atWork.clear();
}

void AssistantItemsController::ApplyToWearer(float direction) const {
    for (const auto& item : _atWork)
        for (const auto& buff : item->Config.Buffs)
            buff->ApplyToWearer(
                *_wearer, direction * buff->Fraction(item->Data.Level.Get(), _needs->outfitsConfig.UpgradesConfig(),
                                                     item->Rarity()));
}
