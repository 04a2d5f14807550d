#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

class Clock;

// From when its object appears a white ring runs out over the water around it, as far as the shore.
class Swell : public Component {
public:
    using ListedAs = Swell;

    float _reach = 10; // units, in the object's own size
    float _lasts = 1;  // seconds until it has come so far, ever slower and paler

    void Enable() override;
    float Radius() const;   // now, in units
    float Strength() const; // now, from 1 to 0

private:
    float Left() const; // of its time

    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    double _since = 0; // game time
};
BOOST_DESCRIBE_STRUCT(Swell, (), (_reach, _lasts))
