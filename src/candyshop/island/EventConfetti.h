#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Object.h"

class CandyShopProgress;
class MGame;
class ParticleSystem;
class Random;

// Confetti over the whole island, once all of it is done.
class EventConfetti : public Component {
public:
    std::vector<Ref<ParticleSystem>> _particles;
    Vec2 _confettiDelay{0.2f, 0.5f}; // seconds from one to the next, at least and at most

    void Wake() override;
    void LaunchConfetti();

private:
    Task<> Launch();

    friend Container;
    struct Needs {
        const CandyShopProgress& candyShopProgress;
        const MGame& mGame;
        Random& random;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(EventConfetti, (), (_particles, _confettiDelay))
