#include "monetisation/gemoffers/RewardsMediator.h"

#include <spdlog/spdlog.h>

#include "analytics/events/EconomyEvents.h"
#include "engine/content/Services.h"
#include "monetisation/gemoffers/AllProfitMultiplierReward.h"
#include "monetisation/gemoffers/ShopGemOffer.h"
#include "monetisation/gemoffers/ShopOfferController.h"

static const ServiceKind<RewardsMediator> rewardsMediatorKind;

void RewardsMediator::Construct(const RewardEvents& rewardEvents) {
    _lifetime.Add(rewardEvents.Of<AllProfitMultiplierReward::Events>().EventRewardApplied.Subscribe(
        [this](float multiplier, const RewardGrant& grant) { AddOffer(multiplier, grant); }));
}

void RewardsMediator::AddOffer(float multiplier, const RewardGrant& grant) const {
    const ShopGemOffer* offer = _needs->gemOffersConfig.Find(multiplier);
    if (!offer) return spdlog::error("No offer multiplies income by {}: nothing is given", multiplier);
    _needs->shopOfferController.AddReward(*offer);
    static constexpr const char* Kind = "all_profit_multiplier";
    _needs->economyEvents.OnReward(grant.source, grant.sourceType.empty() ? grant.source : grant.sourceType, Kind, 1,
                                   Kind, grant.challengeNumber);
}
