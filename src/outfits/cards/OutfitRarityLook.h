#pragma once
#include <optional>

#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "outfits/items/OutfitRarity.h"

class OutfitsConfig;
class Panel;
class RarityFrame;

// How rare something is, told by the colour behind its picture, by its frame and by stars: one for common,
// five for mythical.
class OutfitRarityLook : public Component {
public:
    Panel* _ground = nullptr;
    RarityFrame* _frame = nullptr;            // may be missing
    Object* _stars = nullptr;                 // has one for each
    std::optional<OutfitRarity> _fixedRarity; // where nobody else says

    void Wake() override;
    void Show(OutfitRarity rarity);

private:
    friend Container;
    struct Needs {
        const OutfitsConfig& outfitsConfig;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(OutfitRarityLook, (), (_ground, _frame, _stars, _fixedRarity))
