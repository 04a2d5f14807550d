#pragma once
#include <boost/describe.hpp>
#include <boost/mp11/list.hpp>
#include <vector>

#include "outfits/items/OutfitBodyPart.h"
#include "outfits/items/OutfitRarity.h"
#include "outfits/items/OutfitSet.h"
#include "rewards/boxes/Loot.h"

class ContentCheck;
class OutfitItem;
struct OutfitItemConfig;

// A piece that the player got, as boxes and other givers show it.
SpecificLootData ShownLoot(std::shared_ptr<OutfitItem> item, Container& scene);

class RareLoot : public Loot {
public:
    OutfitRarity _rarity = OutfitRarity::Common;
};
BOOST_DESCRIBE_STRUCT(RareLoot, (), (_rarity))

// Any piece of a rarity.
class OutfitLoot : public RareLoot {
public:
    OutfitLoot() = default;
    explicit OutfitLoot(OutfitRarity rarity) { _rarity = rarity; }
    SpecificLootData GetData(Container& scene) const override;
    std::string Preview() const override;

protected:
    virtual const OutfitItemConfig* GetOutfitItemByRarity(Container& scene) const;
};
BOOST_DESCRIBE_STRUCT(OutfitLoot, (RareLoot), ())

struct OutfitPieceName {
    OutfitSet Set = OutfitSet::BeachBoy;
    OutfitBodyPart BodyPart = OutfitBodyPart::Head;
};
BOOST_DESCRIBE_STRUCT(OutfitPieceName, (), (Set, BodyPart))

// This very piece.
class DefiniteOutfitLoot : public OutfitLoot {
public:
    OutfitPieceName _piece;
    std::string _preview; // the template that shows it among a box's chances; none: the box can't be looked into
    std::string Preview() const override { return _preview; }

private:
    const OutfitItemConfig* GetOutfitItemByRarity(Container& scene) const override;
};
BOOST_DESCRIBE_STRUCT(DefiniteOutfitLoot, (OutfitLoot), (_piece, _preview))

// Any piece of a rarity but these.
class ExcludedOutfitLoot : public OutfitLoot {
public:
    std::vector<OutfitPieceName> _excluded;

private:
    const OutfitItemConfig* GetOutfitItemByRarity(Container& scene) const override;
};
BOOST_DESCRIBE_STRUCT(ExcludedOutfitLoot, (OutfitLoot), (_excluded))

// Something to forge a piece of the rarity from.
class BlueprintLoot : public RareLoot {
public:
    void CheckSettings(const ContentCheck& check) const;
    SpecificLootData GetData(Container& scene) const override;
    std::string Preview() const override;
};
BOOST_DESCRIBE_STRUCT(BlueprintLoot, (RareLoot), ())
