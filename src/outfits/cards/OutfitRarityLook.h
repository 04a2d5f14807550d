#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "outfits/items/OutfitRarity.h"

class OutfitsConfig;
class Panel;

// How rare something is, told by the colour behind its picture and by stars: one for common, five for mythical.
class OutfitRarityLook : public Component {
public:
    Panel* _ground = nullptr;
    Object* _stars = nullptr; // has one for each

    void Show(OutfitRarity rarity);

private:
    friend Container;
    struct Needs {
        const OutfitsConfig& outfitsConfig;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(OutfitRarityLook, (), (_ground, _stars))
