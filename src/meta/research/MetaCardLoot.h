#pragma once
#include <boost/describe.hpp>
#include <boost/mp11/list.hpp>

#include "rewards/boxes/Loot.h"

// An idea: one that the player hasn't got, or more and more often a copy.
class MetaCardLoot : public Loot {
public:
    SpecificLootData GetData(Container& scene) const override;
    std::string Preview() const override { return {}; }

    // The chance of a copy for who owns so many of all cards.
    static float GetDuplicateChance(int owned, int all, int coreLevel);
};
BOOST_DESCRIBE_STRUCT(MetaCardLoot, (), ())
