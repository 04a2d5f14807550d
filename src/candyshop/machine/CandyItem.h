#pragma once
#include <boost/describe.hpp>

#include "core/pool/PooledBehaviour.h"

// What can lie in the claw machine.
enum class CandyItemType {
    Money = 0,
    Gem = 1,
    TimeBooster = 2,
    ChestBooster = 3,
    GemBooster = 4,
    Ticket = 5,
    Bomb = 6, // pays nothing, but quests ask for it
    SmallChest = 7,
    BigChest = 8,
    EventChest = 9,
};
BOOST_DESCRIBE_ENUM(CandyItemType, Money, Gem, TimeBooster, ChestBooster, GemBooster, Ticket, Bomb, SmallChest,
                    BigChest, EventChest)

class CandyItem final : public PooledBehaviour {
public:
    CandyItemType _type = CandyItemType::Money;

    CandyItemType Type() const { return _type; }
    void SwitchCollider(bool active); // off: it no longer lies among the others, and can fly
};
BOOST_DESCRIBE_STRUCT(CandyItem, (PooledBehaviour), (_type))
