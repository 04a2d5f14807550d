#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

// On a thing that is on its way to a guest: ParkMarks writes over it what it will bring.
class CarriedIncome : public Component {
public:
    using ListedAs = CarriedIncome;

    float _height = 2; // units above the thing

    double Amount = 0;
};
BOOST_DESCRIBE_STRUCT(CarriedIncome, (), (_height))
