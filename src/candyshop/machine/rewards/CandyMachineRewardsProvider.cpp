/*
 * Works out what grabbed items and the given quests pay, and applies it. Items are counted by kind
 * and priced by GetRewardAmount, quests add the rewards set for them, and GetRewards or
 * GetLeftRewards then limits or drops the money. The getters build new copies, so nothing is paid
 * until Give. SwitchToDefault or SwitchToSuper must come first, since the coefficients they copy
 * decide the worth of money.
 */
#include "candyshop/machine/rewards/CandyMachineRewardsProvider.h"

#include <algorithm>

#include "candyshop/machine/quests/CandyMachineQuests.h"
#include "config/prices/EventBalanceConfig.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/content/Services.h"
#include "monetisation/investor/InvestorRewardCalculator.h"
#include "park/levels/RunningLevel.h"

static const ServiceKind<CandyMachineRewardsProvider> candyMachineRewardsProviderKind;

static bool IsMoney(const Reward& reward) { return dynamic_cast<const MoneyReward*>(&reward); }

double CandyMachineRewardsProvider::GetRewardAmount(const Reward* reward, int itemAmount) const {
    // For all but money the count is the amount: 3 items give 3, whatever amount the configured
    // reward has.
    if (!IsMoney(*reward)) return itemAmount;
    const EventBalanceSettings& settings = _needs->runningLevel.GetSettings();
    const double investor = _needs->investorRewardCalculator.CalculateInvestorReward();
    // With an add of 100, an investor reward of 400, a mult of 2 and coefficients of 3 and 10, one
    // item is worth (100 + 400) * 2 * 3 / 10 = 300, and four are worth 1200.
    return (settings._investorAdd + investor) * settings._investorMult * _rewardCoefficients.InvestorMultiplier /
           _rewardCoefficients.InvestorDivideBy * itemAmount;
}

CandyMachineRewardsProvider::Rewards CandyMachineRewardsProvider::GetItemRewards(
    const std::vector<CandyItemType>& items) const {
    std::vector<std::pair<CandyItemType, int>> kinds;
    for (const CandyItemType item : items) {
        // Searching a list instead of using a sorted map keeps the order of the first grab: B, A,
        // B gives B twice, then A once.
        const auto known = std::ranges::find(kinds, item, &std::pair<CandyItemType, int>::first);
        known == kinds.end() ? void(kinds.emplace_back(item, 1)) : void(++known->second);
    }
    Rewards rewards;
    for (const auto& [kind, count] : kinds) {
        const auto& each = _needs->candyMachineQuestsConfig._itemRewards;
        if (const auto its = each.find(kind); its != each.end())
            rewards.push_back(its->second->Copy(GetRewardAmount(its->second.get(), count)));
    }
    return rewards;
}

CandyMachineRewardsProvider::Rewards CandyMachineRewardsProvider::GetQuestRewards(
    const std::vector<std::string>& quests) const {
    Rewards rewards;
    // Quests without a reward are left out. The amount is taken as set, so the coefficients don't
    // touch money from quests.
    for (const std::string& id : quests)
        if (const auto& loot = _needs->candyMachineQuests.QuestOf(id)._reward)
            rewards.push_back(loot->Copy(loot->Amount()));
    return rewards;
}

CandyMachineRewardsProvider::Rewards CandyMachineRewardsProvider::GetSuperStageRewards() const {
    const auto stage = static_cast<std::size_t>(_needs->candyMachineQuests.CurrentStageIndex());
    std::vector<CandyItemType> items;
    for (const auto& floor : _needs->candyMachineQuestsConfig._superLayoutConfigs.at(stage).floorSetup)
        items.insert(items.end(), static_cast<std::size_t>(floor.count), floor.candyItemType);
    return GetItemRewards(items);
}

CandyMachineRewardsProvider::Rewards CandyMachineRewardsProvider::GetAllRewards(
    const std::vector<CandyItemType>& items, const std::vector<std::string>& quests) const {
    Rewards rewards = GetItemRewards(items);
    std::ranges::move(GetQuestRewards(quests), std::back_inserter(rewards));
    return rewards;
}

CandyMachineRewardsProvider::Rewards CandyMachineRewardsProvider::GetLeftRewards(
    const std::vector<CandyItemType>& items, const std::vector<std::string>& quests) const {
    Rewards rewards = GetAllRewards(items, quests);
    std::erase_if(rewards, [](const auto& reward) { return IsMoney(*reward); });
    return rewards;
}

CandyMachineRewardsProvider::Rewards CandyMachineRewardsProvider::GetRewards(
    const std::vector<CandyItemType>& items, const std::vector<std::string>& quests) const {
    Rewards rewards = GetAllRewards(items, quests);
    if (_needs->levelStats.Station(StationType::SweetBear).UpgradedLevelNumber.Get() < 1) KeepWithinBeginning(rewards);
    return rewards;
}

void CandyMachineRewardsProvider::KeepWithinBeginning(Rewards& rewards) const {
    const double second = _needs->runningLevel.Balance()
                              .GetValueConfig(StationType::SourWorm)
                              .PriceValueConfig()
                              .GetUpgradePrice(1, 0, _needs->gameStats.LevelNumber());
    // One less than what is missing for the second station: at a price of 100 with 30 at hand it
    // is 69. With 150 at hand the max makes it 0 instead of a negative sum.
    const double most = std::max(0., second - 1 - _needs->levelStats.Money.Get());
    for (const auto& reward : rewards)
        if (IsMoney(*reward)) reward->_amount = std::min(reward->_amount, most);
}

void CandyMachineRewardsProvider::Give(const Rewards& rewards) const {
    // Nothing here notes what has been given, so a second call with the same list applies it
    // again.
    for (const auto& reward : rewards) reward->ApplyImmediate(_needs->rewardEvents, {});
}
