#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/reactive/Reactive.h"
#include "events/periods/EventPeriod.h"

class GemOffersConfig;
class HybridEventConfig;
class HybridEventProgress;
class Object;
class PrefsManager;
class ShopOfferController;
struct RewardEvents;
struct ShopGemOffer;

// Treats for ice cream that isn't served. What is sold out is gone until the next event.
class HESoftShop {
public:
    struct PlacementLifetimeData {
        int CurrentAvailableAmount = 0, Index = 0;
    };
    struct PlacementDataJSON {
        std::vector<PlacementLifetimeData> PlacementData;
    };
    struct Needs {
        const HybridEventConfig& config;
        HybridEventProgress& progress;
        PrefsManager& prefs;
        RewardEvents& rewardEvents;
        const ShopOfferController& offers;
        const GemOffersConfig& gemOffers;
    };

    Signal<int> Bought; // by its number

    explicit HESoftShop(const Needs& needs);
    void OnStateChanged(ChallengeEventState state); // after the progress has heard of it

    std::vector<int> Placements() const; // that are left
    int AvailableAmount(int index) const;
    bool IsOpen(int index) const;               // the stand has grown enough for it
    const ShopGemOffer* Offer(int index) const; // of a treat that raises the income for a while
    bool IsRunning(int index) const;            // the player has it already
    bool CanBuy(int index) const;
    const Reactive<bool>& HaveAvailablePlacements() const { return _haveAvailablePlacements; }
    void Refresh(); // that: more income may have ended
    bool Buy(int index, const Object* from = nullptr);

private:
    void Load();

    const Needs _needs;
    PlacementDataJSON _dataJson;
    Reactive<bool> _haveAvailablePlacements;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(HESoftShop::PlacementLifetimeData, (), (CurrentAvailableAmount, Index))
BOOST_DESCRIBE_STRUCT(HESoftShop::PlacementDataJSON, (), (PlacementData))
