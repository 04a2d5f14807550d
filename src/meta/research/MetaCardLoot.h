#pragma once
#include <boost/describe.hpp>
#include <boost/mp11/list.hpp>

#include "meta/cards/MetaCardConfig.h"
#include "rewards/boxes/Loot.h"

// An idea: one that the player hasn't got, or more and more often a copy.
class MetaCardLoot : public Loot {
public:
    SpecificLootData GetData(Container& scene) const override;
    std::string Preview() const override { return {}; }

    // The chance of a copy for who owns so many of all cards.
    static float GetDuplicateChance(int owned, int all, int coreLevel);

protected:
    virtual const MetaCardConfig* Draw(Container& scene) const;
};
BOOST_DESCRIBE_STRUCT(MetaCardLoot, (), ())

// An idea of one kind, whether the player has it or not.
class DefiniteTypeMetaCardLoot : public MetaCardLoot {
public:
    MetaCardType _definiteType = MetaCardType::Service;

protected:
    const MetaCardConfig* Draw(Container& scene) const override;
};
BOOST_DESCRIBE_STRUCT(DefiniteTypeMetaCardLoot, (MetaCardLoot), (_definiteType))
