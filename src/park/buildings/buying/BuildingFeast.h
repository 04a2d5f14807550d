#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "core/pool/MPool.h"
#include "engine/content/Templates.h"
#include "engine/frame/Task.h"
#include "engine/motion/Tween.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"
#include "engine/world/models/Mesh.h"

class BuildingComponent;
class BuildingPurchases;
class BuildingShine;
class Clock;
class MCamera;
class PooledBehaviour;
class PooledParticleSystem;
class Tweens;

// How a building is glad: when it gets better, it leaps out of a pool that opens under it, the larger the sooner the
// next tap follows. Held down, its button charges it with light, and the pool grows, until all that bursts forth at its
// largest, what it is known for flies off, such as steam from a hot tub, and the park's landmarks join in. When a star
// leaves it, it leaps, and stands in the only light; as that flies off to its counter, golden light and stars burst out
// behind it, and it shines for a few seconds. A new one leaps up or comes from the sky, and lands as if in water.
// Whatever flies leaves the building itself free to be seen.
class BuildingFeast : public Component {
public:
    TemplateOf<PooledParticleSystem> _signature; // what flies off; as large as the building
    std::vector<Color> _chargeColors;            // of its light while the button is held: the later, the larger that is

    void Construct(Templates& templates);
    static constexpr auto Inject = &BuildingFeast::Construct;
    void Start() override;

    void StandInLight(TemplateOf<PooledBehaviour> evening) const; // that falls round it

private:
    struct View {    // the building, as the player looks at it
        Vec3 middle; // in the world
        Vec3 away;   // from the player, along the ground
        Vec3 half;   // how far it reaches from its middle: to the side, up, and away
    };
    struct Entrance {
        float larger;   // so many times its size a new one looks for a moment
        PoolPose water; // which splashes up round the place where it seems to stand then
    };
    void Arrive(const BuildingComponent& building);
    void Land();
    void ThrowUp() const; // what its park celebrates with
    void ThrowUp(Vec3 from, float off) const;
    void LetStarGo() const;
    void Upgrade();
    void Charge(float size) const; // 1: as large as the building
    void PointUp();
    void Splash(float size); // out of which it leaps; 1: as a tap
    int HeldPurchases() const;
    Task<> BurstOnceLetGo();
    void Shine(double after);
    void SweepLight(double after) const;
    void TellLandmarks() const;
    View AsSeen() const;
    Entrance AsItEnters() const;
    float SeenHeight() const; // half of what the player sees now, in units
    PoolPose Foot() const;
    PoolPose Grand(PoolPose pose, float share) const; // at least such a share of half the picture's height
    PoolPose Edge() const;
    PoolPose FlyingOff() const;
    PoolPose OverRoof() const;
    PoolPose Front() const;

    friend Container;
    struct Needs {
        const BuildingPurchases& buildingPurchases;
        MPool& mPool;
        const MCamera& mCamera;
        const Clock& clock;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    TemplateOf<PooledBehaviour> _evening, _dusk, _applause;
    TemplateOf<PooledParticleSystem> _splash, _crown, _arrow, _charge, _burst, _glow, _sparkles, _pride;
    double _upgradedAt = -1e9; // in game time
    double _quietUntil = -1e9; // that too: then its star has landed
    int _inARow = 0;           // taps since the first one that none had come shortly before
    bool _isHeld = false;      // its button
    Tween _pointsUp;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(BuildingFeast, (), (_signature, _chargeColors))
