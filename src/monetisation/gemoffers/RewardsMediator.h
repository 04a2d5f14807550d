#pragma once
#include "engine/reactive/Subscription.h"
#include "engine/scene/Container.h"

class EconomyEvents;
class GemOffersConfig;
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
        EconomyEvents& economyEvents;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
