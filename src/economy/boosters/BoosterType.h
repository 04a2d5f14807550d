#pragma once
#include <boost/describe/enum.hpp>

// Their numbers stand in saves.
enum class BoosterType { GemMultiplier = 0, BoxUpgrader = 1, DiscountCoupon = 2, TimeAccelerator = 3 };
BOOST_DESCRIBE_ENUM(BoosterType, GemMultiplier, BoxUpgrader, DiscountCoupon, TimeAccelerator)
