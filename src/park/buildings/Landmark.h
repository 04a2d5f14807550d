#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "config/stations/StationType.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

class Tweens;

// A sight that everybody knows the park by. When one of its buildings is built or gets better, it jumps with that, and
// lets out what waits below it: a whale spouts, a volcano erupts.
class Landmark : public Component {
public:
    using ListedAs = Landmark;

    std::vector<StationType> _buildings;

    void RejoiceWith(StationType building); // if that is one of its own
    void Rejoice();

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Tween _jump;
};
BOOST_DESCRIBE_STRUCT(Landmark, (), (_buildings))
