#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Signal.h"
#include "engine/scene/Object.h"

class MVisitorPool;
class Tweens;
class VisitorInfo;

// How visitors come to a reception of the candy event's park, and how they leave it.
class EventReceptionVisitorMovementModule : public Component {
public:
    int _priority = 0; // of its reception: visitors go to the highest that has room

    Signal<int> PlaceFreed;              // of this number; once for each visitor that leaves
    Signal<VisitorInfo*> VisitorArrived; // stands at its place; once for each that comes

    virtual void AddVisitorMoveIn(VisitorInfo& visitor, Object& place) = 0;
    virtual void AddVisitorMoveOut(VisitorInfo& visitor, int place) = 0;
    virtual int Priority() const { return _priority; }

protected:
    void HideVisitor(VisitorInfo& visitor) const; // it has left: back to the pool

private:
    friend Container;
    struct Needs {
        MVisitorPool& mVisitorPool;
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(EventReceptionVisitorMovementModule, (), (_priority))
