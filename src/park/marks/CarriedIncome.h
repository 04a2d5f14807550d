#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

class Clock;

// On a thing that is on its way to a guest: ParkMarks writes over it what it will bring, until that is read.
class CarriedIncome : public Component {
public:
    using ListedAs = CarriedIncome;

    float _height = 2;                       // units above the thing
    double _shownFor = 2.2, _fadesFor = 0.3; // seconds; the latter at either end

    void Show(double amount);
    double Amount() const { return _amount; }
    float Opacity() const;

private:
    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    double _amount = 0, _shownAt = -1e9; // the latter in game time
};
BOOST_DESCRIBE_STRUCT(CarriedIncome, (), (_height, _shownFor, _fadesFor))
