#pragma once
#include <array>
#include <boost/describe/enum.hpp>

// Their numbers stand in saves.
enum class BoosterType { GemMultiplier = 0, BoxUpgrader = 1, DiscountCoupon = 2, TimeAccelerator = 3 };
BOOST_DESCRIBE_ENUM(BoosterType, GemMultiplier, BoxUpgrader, DiscountCoupon, TimeAccelerator)

// Those that work for a while.
inline constexpr std::array LastingBoosters{BoosterType::GemMultiplier, BoosterType::DiscountCoupon,
                                            BoosterType::TimeAccelerator};
