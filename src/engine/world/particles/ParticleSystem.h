#pragma once
#include <boost/describe.hpp>
#include <limits>
#include <random>
#include <vector>

#include "engine/frame/Clock.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

// A crown is water that splashes to all sides: as it fades, it opens from its middle and breaks into drops. A plume is
// water that shoots up: as it fades, it opens into a crown and sinks back into foam. A splash is a wall of water round
// whatever fell, with tips of its own each time; while it fades from 1 to 0 it leaps up, opens, and becomes a ring of
// foam that runs out. Foam churns, and thins out until only a lace is left; spray is torn as it flies. A halo is a ring
// of light that gets thinner as it fades, a streak air that rushes past. A fruit is a slice of one, a petal a leaf or a
// feather, too. A chevron is an arrow of light that points up, a glow light on the ground, a streamer a long curl of
// paper. A sunburst is a fan of broad rays that stands on the ground, a beam a pillar of light that rises from its
// place. A wave is a halo with two soft edges, a glint a twinkle on the water. A spark is hot and white in front, and
// draws a tail of its colour behind it. A breaker is a wave with a crest of foam that curls over to the side to which
// it flies, and gets hollow until only the crest is left. A bead is a large drop of clear water that can be seen before
// any ground; if it flies towards the player, also before all that stands there. A pool is water that spills over the
// ground: as it fades, a wave runs out through it, its edge breaks into drops, and it drains inwards.
//
// A new one goes to the end: those from Zed to Halo turn, and those from Footprint to Halo lie flat.
BOOST_DEFINE_ENUM_CLASS(ParticleLook, Drop, Puff, Twinkle, Ring, Bubble, Coin, Paper, Zed, Star, Footprint, Crown, Foam,
                        Rays, Halo, Plume, Streak, Fruit, Petal, Balloon, Photo, Chevron, Glow, Streamer, Sunburst,
                        Beam, Splash, Wave, Glint, Spark, Breaker, Bead, Pool, Spray)
constexpr bool LiesFlat(ParticleLook look) {
    return look == ParticleLook::Ring || (look >= ParticleLook::Footprint && look <= ParticleLook::Halo) ||
           look == ParticleLook::Glow || look == ParticleLook::Wave || look == ParticleLook::Glint ||
           look == ParticleLook::Pool;
}
BOOST_DEFINE_ENUM_CLASS(ParticleShape, Ball, Cone, Disc, Box, Rim)

struct ParticleBurst {
    float time = 0; // seconds after the start
    int count = 10;
};
BOOST_DESCRIBE_STRUCT(ParticleBurst, (), (time, count))

// One particle as it looks now.
struct ShownParticle {
    Vec3 place;
    float size; // half its width, in units
    float turn; // radians
    Color color;
    ParticleLook look;
    Vec3 velocity; // units a second
};

// A particle emitter, as for sparks. Each particle follows a path that is known from its birth, so that nothing has to
// be worked out until somebody looks: without a window an effect costs nothing, and still knows when it is over.
class ParticleSystem : public Component {
public:
    using ListedAs = ParticleSystem;

    float _duration = 1;                // seconds in which it throws
    bool _loop = false;                 // begins again after its duration, until it is stopped
    float _startDelay = 0;              // seconds
    bool _playAtOnce = true;            // as soon as its object is active
    float _rate = 0;                    // particles a second
    std::vector<ParticleBurst> _bursts; // particles at one moment
    Vec2 _lifetime{1};                  // seconds, between these two; so are the next ones
    Vec2 _speed{1};                     // units a second
    Vec2 _halfWidth{0.1f};              // units
    Vec2 _startAngle{0, 360};           // degrees; of what lies flat, from where its object looks
    Vec2 _spin{0};                      // degrees a second
    float _gravity = 0;                 // units a second, each second, downwards
    float _drag = 0;                    // the share of its speed that it loses in a second, about
    Vec2 _flutter{0}; // times half its width, each second: how fast it sinks in the end, swinging; needs drag
    ParticleShape _shape = ParticleShape::Cone;
    Vec3 _extent{0.1f, 1, 0.1f}; // half the size of the place where they are born
    float _coneAngle = 25; // degrees that it opens to each side; it points up. From a rim all fly that far outwards
    ParticleLook _look = ParticleLook::Drop;
    std::vector<Color> _colors{Color(1)};   // one of them each, in turn
    std::vector<float> _sizeOverLife{1, 1}; // shares of the size, in even steps from birth to end
    std::vector<float> _alphaOverLife{1, 1, 0};
    bool _leavesRings = false; // what falls back to the height it came from is a ring there for the rest of its life
    bool _isBackdrop = false;  // whatever shines or is marked is seen before it
    bool _celebrates = false;  // a splash that keeps its light in a Dusk

    void Play();                                      // from the start; what is still in the air stays there
    void Stop();                                      // throws no more; what is in the air goes on to its end
    void Clear();                                     // takes away what is in the air
    void Skip(double seconds);                        // as if it had begun to play so much earlier
    void ThrowOne(double at, Vec3 from, Quat turned); // born at that time, wherever its object is
    void SetSeed(std::uint32_t seed) { _dice.seed(seed); }
    bool IsThrowing() const;
    bool IsAlive() const; // throws, will throw, or has something in the air
    float LongestLifetime() const { return _lifetime.y; }

    void Show(std::vector<ShownParticle>& all); // adds what is in the air

    void Enable() override;
    void Disable() override;

private:
    struct Particle {
        double born;
        float lifetime, size, turn, spin, sinks;
        Vec3 from, velocity;
        Color color;
    };
    struct Span {      // of time, for which it still has to throw
        double begins; // with throwing, maybe long before
        double from, to, now;
        Vec3 lastPlace; // of the object, at `from`
        Mat4 world;     // of the object, now
    };
    static constexpr double Never = -std::numeric_limits<double>::infinity();
    Span TakeSpan(double now); // from the last one up to now
    void KeepMissed(double now);
    void ThrowIn(const Span& span);
    void Throw(const Span& span, double at);
    ShownParticle RingOf(const Particle& particle, float flew, float age) const; // seconds in the air, and of its life
    float Between(Vec2 range) { return range.x + (range.y - range.x) * Chance(); }
    float Chance() { return static_cast<float>(_dice() - _dice.min()) / static_cast<float>(_dice.max() - _dice.min()); }

    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    std::minstd_rand _dice; // only for the looks: no rule hangs on it
    double _begins = Never; // with throwing; in game time, like the next ones
    double _ends = Never;   // with throwing
    double _cleared = Never;
    double _thrownUntil = Never;
    std::vector<Span> _missed; // by whoever looks, since it was played again meanwhile
    std::vector<Particle> _particles;
    Vec3 _lastPlace{0};
    std::size_t _thrown = 0; // particles
    float _lastRound = 0;    // where the last particle of a cone flew: the share of a whole turn
};
BOOST_DESCRIBE_STRUCT(ParticleSystem, (),
                      (_duration, _loop, _startDelay, _playAtOnce, _rate, _bursts, _lifetime, _speed, _halfWidth,
                       _startAngle, _spin, _gravity, _drag, _flutter, _shape, _extent, _coneAngle, _look, _colors,
                       _sizeOverLife, _alphaOverLife, _leavesRings, _isBackdrop, _celebrates))
