#pragma once
#include <compare>
#include <memory>
#include <string>
#include <vector>

#include "engine/widgets/drawing/Icon.h"
#include "engine/world/models/Figure.h"
#include "outfits/items/OutfitBodyPart.h"
#include "outfits/items/OutfitBuff.h"
#include "outfits/items/OutfitSet.h"

// A piece that a worker can wear, from assets/config/outfits/. There is one of each: its address tells which piece it
// is, however many copies the player owns.
struct OutfitItemConfig {
    OutfitBodyPart BodyPart = OutfitBodyPart::Head; // told by where it stands
    OutfitSet Set = OutfitSet::Default;             // likewise

    OutfitRarity Rarity = OutfitRarity::Common;
    bool EventItem = false; // only an event gives it
    std::vector<std::unique_ptr<OutfitBuff>> Buffs;
    PictureName Icon;
    TemplateOf<Figure> MeshRenderer; // as it is worn

    struct UniqueItem { // the piece, whatever the copy; as it is saved
        OutfitSet Set = OutfitSet::Default;
        OutfitBodyPart BodyPart = OutfitBodyPart::Head;
        auto operator<=>(const UniqueItem&) const = default;
    };
    UniqueItem Unique() const { return {Set, BodyPart}; }
    const AllProfitBuff* GetAllProfitBuff() const; // the first one; none: it has no such buff
    std::string SetPartID() const;                 // "BeachBoyHead", in reports; also the term of its name
};
BOOST_DESCRIBE_STRUCT(OutfitItemConfig::UniqueItem, (), (Set, BodyPart))
BOOST_DESCRIBE_STRUCT(OutfitItemConfig, (), (Rarity, EventItem, Buffs, Icon, MeshRenderer))
