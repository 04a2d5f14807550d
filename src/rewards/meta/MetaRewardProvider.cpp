#include "rewards/meta/MetaRewardProvider.h"

#include "analytics/events/EconomyEvents.h"
#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "rewards/meta/MetaRewards.h"

static const ServiceKind<MetaRewardProvider> metaRewardProviderKind;

MetaRewardProvider::MetaRewardProvider(const Scene& scene, const RewardEvents& rewardEvents, GameStats& gameStats,
                                       const EconomyEvents& economyEvents)
    : _rewardEvents(rewardEvents), _gameStats(gameStats), _economyEvents(economyEvents) {
    ReceiveIn(scene, rewardEvents);
}

void MetaRewardProvider::Subscribe() {
    _subscriptions.Clear();
    const RewardEvents::Kind& coins = _rewardEvents.Of<InvestCoinReward::Events>().InvestCoins;
    _subscriptions.Add(
        coins.EventRewardApplied.Subscribe([this](const RewardGrant& grant, const Object*) { AddInvestCoins(grant); }));
    _subscriptions.Add(
        coins.EventRewardAppliedImmediate.Subscribe([this](const RewardGrant& grant) { AddInvestCoins(grant); }));
    _subscriptions.Add(_rewardEvents.Of<BusinessBooksReward::Events>().Given.Subscribe(
        [this](int books) { _gameStats.BusinessBooks.Set(_gameStats.BusinessBooks.Get() + books); }));
}

void MetaRewardProvider::AddInvestCoins(const RewardGrant& grant) const {
    _gameStats.InvestCoins.Set(_gameStats.InvestCoins.Get() + grant.amount);
    _economyEvents.OnReward(grant.source, grant.sourceType.empty() ? grant.source : grant.sourceType, "investCoins",
                            WholeReward::Whole(grant.amount), "investCoins", grant.challengeNumber);
}
