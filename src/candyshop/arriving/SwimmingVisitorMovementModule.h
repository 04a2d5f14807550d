#pragma once
#include "candyshop/arriving/EventReceptionVisitorMovementModule.h"
#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"
#include "engine/motion/Tween.h"

class MGame;
class MPool;
class MSpeed;
class Random;

// For those who come through the lemonade, some of them in a ring.
class SwimmingVisitorMovementModule : public EventReceptionVisitorMovementModule {
public:
    using Super = EventReceptionVisitorMovementModule;
    std::vector<TemplateOf<PooledBehaviour>> _tubePrefabs; // each a Tube, too
    float _tubeChance = 0.5f;                              // of having one
    float _defaultTubeScale = 1;
    float _swimSpeed = 3; // units a second
    float _depth = 0.7f;  // units from the surface down to the feet of a grown-up who swims

    // They swim home beside the way on which others come, each beside the next: units, and for each place more.
    Vec3 _homeAside{0}, _homeSpread{0};

protected:
    Vec3 WayHome(int place) const { return _homeAside + _homeSpread * static_cast<float>(place); }
    void LetIn(VisitorInfo& visitor, const Object& place) const; // there, perhaps with a tube
    Tween Swim(VisitorInfo& visitor, Vec3 to, float speed = 1) const;
    Vec3 InWater(const VisitorInfo& visitor, Vec3 place) const; // the smaller somebody is, the higher
    void Splash(const VisitorInfo& visitor) const;              // it drops into the water there
    void Hide(VisitorInfo& visitor) const;                      // its tube goes back, too

private:
    void RollTube(VisitorInfo& visitor) const;

    friend Container;
    struct Needs {
        const MGame& mGame;
        MPool& mPool;
        const MSpeed& mSpeed;
        Random& random;
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(SwimmingVisitorMovementModule, (EventReceptionVisitorMovementModule),
                      (_tubePrefabs, _tubeChance, _defaultTubeScale, _swimSpeed, _depth, _homeAside, _homeSpread))
