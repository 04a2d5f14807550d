#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Body;
class PhaseList;

// A box with physics, in which bodies fall and push each other until they lie still; none ever leaves it. They are the
// children of its object, and all places here are among them. The same bodies, put in at the same places in the same
// order, end at the same ones to the bit, wherever the box stands and whatever was in it before.
class BodyBox final : public Component {
public:
    Vec3 _centre{0}; // of its inside
    Vec3 _size{1};   // of its inside

    BodyBox();
    ~BodyBox() override;
    void Construct(PhaseList& phases);
    static constexpr auto Inject = &BodyBox::Construct;

    void Pass(double seconds); // at once

    struct Hit {
        Body* body = nullptr; // none: the way is free
        float distance = 0;   // that the ball went until it touched
    };
    Hit CastBall(Vec3 from, Vec3 to, float radius) const;
    std::vector<Body*> FindWithin(Vec3 centre, Vec3 half) const; // also who is only partly there

private:
    friend class Body;
    struct World;
    void Add(Body& body);
    void Remove(Body& body);
    void Step();

    std::unique_ptr<World> _world; // from the first body to the last: one that was used before is never quite the same
    std::vector<Body*> _bodies;    // in the order in which they came
};
BOOST_DESCRIBE_STRUCT(BodyBox, (), (_centre, _size))
