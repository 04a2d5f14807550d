#include "monetisation/gemoffers/RewardsMediator.h"

#include <spdlog/spdlog.h>

#include "analytics/MAnalytics.h"
#include "engine/content/Services.h"
#include "monetisation/gemoffers/AllProfitMultiplierReward.h"
#include "monetisation/gemoffers/ShopGemOffer.h"
#include "monetisation/gemoffers/ShopOfferController.h"

static const ServiceKind<RewardsMediator> rewardsMediatorKind;

RewardsMediator::RewardsMediator(ShopOfferController& offers, const GemOffersConfig& config, MAnalytics& analytics,
                                 const RewardEvents& rewardEvents) {
    _lifetime.Add(rewardEvents.Of<AllProfitMultiplierReward::Events>().EventRewardApplied.Subscribe(
        [&offers, &config, &analytics](float multiplier, const RewardGrant& grant) {
            const ShopGemOffer* offer = config.Find(multiplier);
            if (!offer) return spdlog::error("No offer multiplies income by {}: nothing is given", multiplier);
            offers.AddReward(*offer);
            static constexpr const char* Kind = "all_profit_multiplier";
            analytics.OnReward(grant.source, grant.sourceType.empty() ? grant.source : grant.sourceType, Kind, 1, Kind,
                               grant.challengeNumber);
        }));
}
