#pragma once
#include "engine/reactive/Signal.h"
#include "engine/scene/Given.h"
#include "outfits/items/OutfitSet.h"

class MInventory;
class Object;
class OutfitEvents;
class OutfitsConfig;
class PrefsManager;
struct RewardEvents;

// Rewards for collections: whoever has all three pieces of a set may take its reward, once. Common sets have none.
class OutfitSetRewards {
public:
    Signal<> OutfitSetRewardClaimed; // what counts it is saved together with the reward

    bool CanClaim(OutfitSet set) const;
    void Claim(OutfitSet set, const Object* from); // its icons fly from there; none: it is just there
    bool HasUncollectedReward() const;
    bool IsMissing(OutfitSet set, OutfitBodyPart part) const; // for a reward that nobody has taken

private:
    bool IsOpen(OutfitSet set) const; // it has a reward, which nobody has taken
    bool Owns(OutfitSet set, OutfitBodyPart part) const;

    friend Container;
    struct Needs {
        MInventory& mInventory;
        const OutfitsConfig& outfitsConfig;
        OutfitEvents& outfitEvents;
        PrefsManager& prefsManager;
        RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
};
