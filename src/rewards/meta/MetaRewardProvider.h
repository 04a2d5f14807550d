#pragma once
#include "engine/reactive/Subscription.h"
#include "rewards/IRewardProvider.h"
#include "rewards/RewardEvents.h"

class EconomyEvents;
class GameStats;
class Scene;

// Credits InvestCoins and books.
class MetaRewardProvider : public IRewardProvider {
public:
    static constexpr bool IsPerScene = true;

    MetaRewardProvider(const Scene& scene, const RewardEvents& rewardEvents, GameStats& gameStats,
                       const EconomyEvents& economyEvents);

    void ForceClear() override { Unsubscribe(); }
    void Subscribe() override;
    void Unsubscribe() override { _subscriptions.Clear(); }

private:
    void AddInvestCoins(const RewardGrant& grant) const;

    const RewardEvents& _rewardEvents;
    GameStats& _gameStats;
    const EconomyEvents& _economyEvents;
    Subscriptions _subscriptions;
};
