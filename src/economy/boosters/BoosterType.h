#pragma once
#include <boost/describe.hpp>
#include <boost/mp11.hpp>
#include <vector>

// Their numbers stand in saves.
enum class BoosterType { GemMultiplier = 0, BoxUpgrader = 1, DiscountCoupon = 2, TimeAccelerator = 3 };
BOOST_DESCRIBE_ENUM(BoosterType, GemMultiplier, BoxUpgrader, DiscountCoupon, TimeAccelerator)

// Those that work for a while: all but the one that goes with a box. Each has a button on the main screen.
inline const std::vector<BoosterType> LastingBoosters = [] {
    std::vector<BoosterType> lasting;
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<BoosterType>>([&](auto type) {
        if (type.value != BoosterType::BoxUpgrader) lasting.push_back(type.value);
    });
    return lasting;
}();
