#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "engine/world/models/RecipeName.h"

// What a look is to the player.
struct SkinData {
    std::string Look;         // its name, by which the building's SkinsInfo know it
    float IncomeModifier = 1; // of the building while it looks like this
    RecipeName Preview;       // the model that stands for it
    bool IsFree = false;
    bool FirstTimeFree = false; // free only for a new building

    bool CanBeSwapped() const { return IsFree && !FirstTimeFree; } // later; what was paid for or given stays
};
BOOST_DESCRIBE_STRUCT(SkinData, (), (Look, IncomeModifier, Preview, IsFree, FirstTimeFree))

// The skins (looks) of one kind of building.
struct BuildingSkinsConfig {
    // Saves know each by its place: what it earns never changes. The first is proposed: it suits the park, and is free
    // or costs an ad, as the remote switch "first_skin_is_free" says.
    std::vector<SkinData> _skins;
};
BOOST_DESCRIBE_STRUCT(BuildingSkinsConfig, (), (_skins))
