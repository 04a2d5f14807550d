#pragma once
#include <memory>
#include <string>
#include <vector>

#include "candyshop/machine/CandyItem.h"
#include "candyshop/machine/CandyMachineQuestsConfig.h"
#include "engine/scene/Given.h"

class Container;
class CandyMachineQuests;
class GameStats;
class InvestorRewardCalculator;
class RunningLevel;
struct LevelStats;
struct RewardEvents;

// What the claw machine pays: for each thing that was grabbed, and for quests that promise more than a key.
class CandyMachineRewardsProvider {
public:
    using Rewards = std::vector<std::unique_ptr<Reward>>;

    void SwitchToDefault() { _rewardCoefficients = _needs->candyMachineQuestsConfig._rewardCoefficients; }
    void SwitchToSuper() { _rewardCoefficients = _needs->candyMachineQuestsConfig._superRewardCoefficients; }

    double GetRewardAmount(const Reward* reward, int itemAmount) const;
    Rewards GetItemRewards(const std::vector<CandyItemType>& items) const; // one for each kind, the first grabbed first
    Rewards GetQuestRewards(const std::vector<std::string>& quests) const;
    Rewards GetSuperStageRewards() const; // for all that lies in the box of the super game

    // For all of a visit. Until the bay's first station is open, money never buys the second one: who could buy it
    // already is given 0.
    Rewards GetRewards(const std::vector<CandyItemType>& items, const std::vector<std::string>& quests) const;
    Rewards GetLeftRewards(const std::vector<CandyItemType>& items,
                           const std::vector<std::string>& quests) const; // once the bay, and its money, is gone
    void Give(const Rewards& rewards) const;

private:
    Rewards GetAllRewards(const std::vector<CandyItemType>& items, const std::vector<std::string>& quests) const;
    void KeepWithinBeginning(Rewards& rewards) const;

    friend Container;
    struct Needs {
        const CandyMachineQuestsConfig& candyMachineQuestsConfig;
        const CandyMachineQuests& candyMachineQuests;
        const InvestorRewardCalculator& investorRewardCalculator;
        const GameStats& gameStats;
        const RunningLevel& runningLevel;
        const LevelStats& levelStats;
        RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
    CandyMachineQuestsConfig::MoneyRewardCoefficients _rewardCoefficients;
};
