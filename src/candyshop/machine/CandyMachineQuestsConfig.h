#pragma once
#include <boost/describe.hpp>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "candyshop/machine/CandyMachineLayoutConfig.h"
#include "rewards/Reward.h"

class ContentCheck;
class Templates;

// The stages of the claw machine, from assets/config/candyshop/Machine.json: what lies in it, what it asks for, and
// what that pays. The super game of a stage has the same number.
class CandyMachineQuestsConfig {
public:
    static constexpr int SequencesAStage = 3; // the machine's screen has a row for each

    struct Quest {
        std::string _id; // saves know it by this
        CandyItemType _itemType = CandyItemType::Money;
        int _targetAmount = 1;
        std::unique_ptr<Reward> _reward; // none: a key of the wheel
    };
    struct StageSequence { // one after the other
        std::vector<Quest> Quests;
    };
    struct Stage { // all at once
        std::vector<StageSequence> Sequences;
    };
    struct MoneyRewardCoefficients { // of what the investor would give
        int InvestorMultiplier = 1;
        int InvestorDivideBy = 1;
    };

    std::vector<Stage> _stages, _superGameStages;
    std::map<CandyItemType, std::unique_ptr<Reward>> _itemRewards; // for one of them
    std::vector<CandyMachineLayoutConfig> _layoutConfigs, _superLayoutConfigs;
    MoneyRewardCoefficients _rewardCoefficients, _superRewardCoefficients;

    explicit CandyMachineQuestsConfig(Templates& templates);
    void CheckSettings(const ContentCheck& check) const;

    const std::map<std::string, const Quest*>& AllQuests() const { return _allQuests; }

private:
    std::map<std::string, const Quest*> _allQuests; // by id
};
BOOST_DESCRIBE_STRUCT(CandyMachineQuestsConfig::Quest, (), (_id, _itemType, _targetAmount, _reward))
BOOST_DESCRIBE_STRUCT(CandyMachineQuestsConfig::StageSequence, (), (Quests))
BOOST_DESCRIBE_STRUCT(CandyMachineQuestsConfig::Stage, (), (Sequences))
BOOST_DESCRIBE_STRUCT(CandyMachineQuestsConfig::MoneyRewardCoefficients, (), (InvestorMultiplier, InvestorDivideBy))
BOOST_DESCRIBE_STRUCT(CandyMachineQuestsConfig, (),
                      (_stages, _superGameStages, _itemRewards, _layoutConfigs, _superLayoutConfigs,
                       _rewardCoefficients, _superRewardCoefficients))
