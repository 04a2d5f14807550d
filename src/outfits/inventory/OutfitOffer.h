#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "outfits/items/OutfitRarity.h"
#include "outfits/items/OutfitSet.h"

class OutfitItem;
class OutfitsConfig;
class Random;
struct OutfitItemConfig;

// Picks the piece that an offer shows: one that the player lacks, best of the set that is nearest to complete, else a
// step more precious than what is owned.
class OutfitOffer {
public:
    using Items = std::vector<std::shared_ptr<OutfitItem>>;
    OutfitOffer(const Items& owned, const OutfitsConfig& config, Random& random)
        : _owned(owned), _config(config), _random(random) {}

    const OutfitItemConfig* Pick() const; // none: there is nothing to offer

private:
    using Fits = std::function<bool(const OutfitItemConfig&)>;
    bool Owns(const OutfitItemConfig& piece) const;
    bool OwnsAny(OutfitRarity rarity) const;
    const OutfitItemConfig* Any(const Fits& fits) const;
    const OutfitItemConfig* AnyMissing(const Fits& fits) const;
    const OutfitItemConfig* AnyMissingOf(OutfitRarity rarity) const; // of no event
    const OutfitItemConfig* AnyMissingOf(OutfitSet set) const;

    const OutfitItemConfig* PickFor(OutfitRarity rarity) const;
    const OutfitItemConfig* PickBelow(OutfitRarity rarity) const;
    std::optional<OutfitSet> MostAssembledSet(OutfitRarity rarity) const;

    const Items& _owned;
    const OutfitsConfig& _config;
    Random& _random;
};
