#pragma once
#include "engine/reactive/Subscription.h"

class GemOffersConfig;
class MAnalytics;
class ShopOfferController;
struct RewardEvents;

// Starts the gem offers that are given as rewards, in whatever scene.
class RewardsMediator {
public:
    RewardsMediator(ShopOfferController& offers, const GemOffersConfig& config, MAnalytics& analytics,
                    const RewardEvents& rewardEvents);

private:
    Subscriptions _lifetime;
};
