#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Signal.h"
#include "engine/scene/Component.h"

// A place of Wharf Street outside the city, with a camera of its own: the road, and the office at its end. Its object
// is active exactly while the player is there.
class StreetPlace : public Component {
public:
    Signal<> Exited;    // the player has gone back to the city
    Signal<> Transited; // he goes on to the other place, behind closed doors

    virtual void OnAwake() = 0; // the player comes in
    virtual void Dispose() = 0; // he goes: ends all that this visit began. Harmless when he isn't there
};
BOOST_DESCRIBE_STRUCT(StreetPlace, (), ())
