#pragma once
#include <optional>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"
#include "outfits/inventory/ParkOutfitBuffs.h"

class Container;
class MInventory;

// What worn outfits give the whole park, in every park: it follows the inventory as long as the game runs, so that each
// piece counts once. What they give only to who wears them is the business of SPlayerBuffs.
class WornBuffs {
public:
    void Construct(MInventory& mInventory);
    static constexpr auto Inject = &WornBuffs::Construct;

private:
    friend Container;
    struct Needs {
        const OutfitsConfig& outfitsConfig;
        OutfitBuffStats& outfitBuffStats;
        MIncomeBoostSources& mIncomeBoostSources;
    };
    Given<Needs> _needs;
    std::optional<ParkOutfitBuffs> _buffs;
    Subscriptions _lifetime;
};
