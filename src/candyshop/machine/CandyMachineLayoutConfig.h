#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "candyshop/machine/CandyItem.h"

// What lies in the claw machine, and how deep.
struct CandyMachineLayoutConfig {
    struct CandyFloorSetup {
        CandyItemType candyItemType = CandyItemType::Money;
        int count = 0;
        float percentPenitrationFrom = 0, percentPenitrationTo = 1; // 0: at the bottom, 1: on top
    };
    std::vector<CandyFloorSetup> floorSetup;
};
BOOST_DESCRIBE_STRUCT(CandyMachineLayoutConfig::CandyFloorSetup, (),
                      (candyItemType, count, percentPenitrationFrom, percentPenitrationTo))
BOOST_DESCRIBE_STRUCT(CandyMachineLayoutConfig, (), (floorSetup))
