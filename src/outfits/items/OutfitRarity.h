#pragma once
#include <boost/describe/enum.hpp>

// Their names are also the terms of their texts.
enum class OutfitRarity { Common = 0, Rare = 1, Epic = 2, Legendary = 3, Mythical = 4 };
BOOST_DESCRIBE_ENUM(OutfitRarity, Common, Rare, Epic, Legendary, Mythical)
