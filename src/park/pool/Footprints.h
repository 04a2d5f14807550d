#pragma once
#include <boost/describe.hpp>
#include <deque>

#include "engine/motion/ShownMotion.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"

class Clock;
class ParticleSystem;

// What wet feet leave all over the park, until it dries. The particles beside this show it, but only to who looks.
class Footprints : public Component, public ShownMotion {
public:
    using ListedAs = ShownMotion;
    Vec3 _rightFoot{0}; // from the middle of a walker; the left one is on the other side

    enum class Foot { Left, Right };
    void Construct();
    static constexpr auto Inject = &Footprints::Construct;
    void Leave(const Object& walker, Foot foot);

    void Show(double time) override;

private:
    struct Print {
        double left; // game time
        Vec3 place;
        Quat turned;
    };

    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    ParticleSystem* _particles = nullptr;
    double _dryingTime = 0;    // seconds
    std::deque<Print> _unseen; // the oldest first
};
BOOST_DESCRIBE_STRUCT(Footprints, (), (_rightFoot))
