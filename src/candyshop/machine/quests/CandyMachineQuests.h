#pragma once
#include <boost/describe.hpp>
#include <map>
#include <string>
#include <vector>

#include "candyshop/machine/CandyMachineQuestsConfig.h"
#include "engine/reactive/Subscription.h"

class MCandyShopEvent;
class PrefsManager;

// What the claw machine asks for at its present stage, and how much of that was grabbed. A stage asks for several
// things at once, and for another of each as soon as there was enough.
class CandyMachineQuests {
public:
    using Quest = CandyMachineQuestsConfig::Quest;
    struct QuestSequenceData {
        std::vector<std::string> Quests; // ids, in their order
    };

    CandyMachineQuests(const CandyMachineQuestsConfig& config, PrefsManager& prefs);
    void Construct(MCandyShopEvent& event);
    static constexpr auto Inject = &CandyMachineQuests::Construct;

    void LoadProgress();  // while the event runs
    void ClearProgress(); // another has begun

    void SwitchToDefault();
    void SwitchToSuper();
    void IncreaseCurrentStage(); // after the last one the first comes again; it counts from the next switch on
    int CurrentStageIndex() const { return _currentStageIndex; }
    const std::vector<QuestSequenceData>& CurrentQuests() const { return _currentQuests; }

    // Counts what was grabbed, and tells which quests that brought further, by sequence. What is too much for one goes
    // to the next that wants the same.
    std::vector<QuestSequenceData> UpdateQuests(const std::vector<CandyItemType>& items);

    const Quest& QuestOf(const std::string& id) const { return *_config.AllQuests().at(id); }
    int GetQuestProgress(const std::string& id) const;
    bool IsQuestCompleted(const std::string& id) const { return GetQuestProgress(id) >= QuestOf(id)._targetAmount; }

private:
    struct QuestData {
        CandyItemType Type = CandyItemType::Money;
        int Amount = 0;
    };
    BOOST_DESCRIBE_CLASS(QuestData, (), (Type, Amount), (), ())

    void SwitchTo(const std::vector<CandyMachineQuestsConfig::Stage>& stages);
    void SaveProgress() const;

    const CandyMachineQuestsConfig& _config;
    PrefsManager& _prefs;
    std::map<std::string, QuestData> _allQuestData; // by id; those that nothing was grabbed for may be missing
    std::vector<QuestSequenceData> _currentQuests;
    int _currentStageIndex = 0;
    Subscriptions _lifetime;
};
