#pragma once
#include <map>
#include <optional>
#include <vector>

#include "assistant/candidates/AssistantOutfit.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Given.h"
#include "engine/scene/Ref.h"
#include "outfits/inventory/ParkOutfitBuffs.h"

class AssistantConfig;
class MIncomeBoostSources;
class OutfitBuffInfluenceInfo;
class PrefsManager;
class Random;
struct OutfitBuffStats;

// Who can be asked in a visit, whom the player looks at or chose, and what that one's clothes give.
class AssistantItemsController {
public:
    Signal<> AssistantItemsChanged; // others are there, or another one is looked at

    void Construct();
    static constexpr auto Inject = &AssistantItemsController::Construct;

    void GenerateAssistantLoots(); // for a visit: those who were there when one began to work, else new ones
    void SaveOutfitsToCache() const;

    const std::vector<AssistantOutfit>& Outfits() const { return _outfits; }
    int AssistantIndex() const { return _assistantIndex; }
    const AssistantOutfit& CurrentOutfit() const { return _outfits[static_cast<std::size_t>(_assistantIndex)]; }
    int GetBestSetIndex() const;

    void SetNextAssistant() { SetIndex(_assistantIndex + 1); } // there is no way back
    void SetBestAssistant() { SetIndex(GetBestSetIndex()); }
    void SetIndex(int index);

    void ActivateOutfitBuffs(OutfitBuffInfluenceInfo& wearer); // of the current one
    void RemoveOutfitBuffs();                                  // nothing when none are there

private:
    using Weights = std::map<OutfitRarity, float>;
    AssistantOutfit GenerateTutorialOutfit(int place) const;
    AssistantOutfit GenerateOutfit();
    AssistantOutfit LoadOutfit(const std::string& record);
    OutfitRarity DrawRarity(const Weights& weights, float forFirst, OutfitRarity otherwise) const;
    void DrawNextLegendaryAmount();
    std::string DrawName() const;
    void GiveLooks();
    void ApplyToWearer(float direction) const;

    friend Container;
    struct Needs {
        const AssistantConfig& assistantConfig;
        const OutfitsConfig& outfitsConfig;
        OutfitBuffStats& outfitBuffStats;
        MIncomeBoostSources& mIncomeBoostSources;
        PrefsManager& prefsManager;
        Random& random;
    };
    Given<Needs> _needs;
    std::vector<AssistantOutfit> _outfits;
    int _assistantIndex = 0;
    int _legendaryAssistantCounter = 0, _nextLegendaryAmount = 0; // candidates since the last legendary one, and until

    std::optional<ParkOutfitBuffs> _buffs; // of who works
    std::vector<AssistantOutfit::Item> _atWork;
    Ref<OutfitBuffInfluenceInfo> _wearer;
};
