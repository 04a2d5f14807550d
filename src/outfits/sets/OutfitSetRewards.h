#pragma once
#include "engine/reactive/Signal.h"
#include "outfits/items/OutfitSet.h"

class MAnalytics;
class MInventory;
class Object;
class OutfitsConfig;
class PrefsManager;
struct RewardEvents;

// Whoever has all three pieces of a set may take its reward, once.
class OutfitSetRewards {
public:
    OutfitSetRewards(MInventory& inventory, const OutfitsConfig& config, MAnalytics& analytics, PrefsManager& prefs,
                     RewardEvents& rewards)
        : _inventory(inventory), _config(config), _analytics(analytics), _prefs(prefs), _rewards(rewards) {}

    Signal<> OutfitSetRewardClaimed; // what counts it is saved together with the reward

    bool CanClaim(OutfitSet set) const;
    void Claim(OutfitSet set, const Object* from); // its icons fly from there; none: it is just there
    int SetsWithinReach() const;                   // still to be claimed; not those that only luck completes
    bool HasUncollectedReward() const;             // worth to call for: sets with a common piece don't count

private:
    MInventory& _inventory;
    const OutfitsConfig& _config;
    MAnalytics& _analytics;
    PrefsManager& _prefs;
    RewardEvents& _rewards;
};
