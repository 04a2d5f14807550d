#pragma once
#include "engine/reactive/Subscription.h"
#include "engine/scene/Container.h"

class GemOffersConfig;
class MAnalytics;
class ShopOfferController;
struct RewardEvents;
struct RewardGrant;

// Starts the gem offers that are given as rewards, in whatever scene.
class RewardsMediator {
public:
    void Construct(const RewardEvents& rewardEvents);
    static constexpr auto Inject = &RewardsMediator::Construct;

private:
    void AddOffer(float multiplier, const RewardGrant& grant) const;

    friend Container;
    struct Needs {
        ShopOfferController& shopOfferController;
        const GemOffersConfig& gemOffersConfig;
        MAnalytics& mAnalytics;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
