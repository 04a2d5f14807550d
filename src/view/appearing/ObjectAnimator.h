#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "view/appearing/ObjectAnimation.h"

class ParkSession;

// Lets a building, a spot or a part of the park appear piece by piece.
class ObjectAnimator : public Component {
public:
    std::vector<std::unique_ptr<ObjectAnimation>> _sequence;

    StartedTask Play();   // done once the last piece has begun
    float Length() const; // seconds until then

private:
    Task<> PlayPieces();

    friend Container;
    struct Needs {
        Tweens& tweens;
        const ParkSession& parkSession;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(ObjectAnimator, (), (_sequence))
