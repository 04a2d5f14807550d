#pragma once
#include <boost/describe/enum.hpp>

// Pieces that belong together. Saves keep their names here, some their numbers; the names are also the terms of their
// texts.
enum class OutfitSet {
    Default = -1,
    BeachBoy = 0,
    PoolBoy = 1,
    Diver = 2,
    Junior = 3,
    Lifeguard = 4,
    Sailor = 5,
    PartyBoy = 6,
    Shark = 7,
    Sponge = 8,
    Historical = 9,
    Monkfish = 10,
    Pirate = 11,
    Aquaking = 12,
    Coral = 13,
    IceCream = 14,
    CandyMan = 15
};
BOOST_DESCRIBE_ENUM(OutfitSet, Default, BeachBoy, PoolBoy, Diver, Junior, Lifeguard, Sailor, PartyBoy, Shark, Sponge,
                    Historical, Monkfish, Pirate, Aquaking, Coral, IceCream, CandyMan)
