#pragma once
#include "engine/content/Templates.h"
#include "engine/scene/Container.h"
#include "engine/scene/Math.h"
#include "engine/scene/Ref.h"

class MCamera;
class MGame;
class MPool;
class PooledBehaviour;
class PooledParticleSystem;
class Screen;
class Tweens;
struct LightWave;

// The park as its income doubles: in a short dusk all its light is drawn into the button, and runs out from there again
// as a golden ring. Each building leaps as it passes, and throws up coins.
class BoostFeast {
public:
    void Construct(Templates& templates);
    static constexpr auto Inject = &BoostFeast::Construct;

    void GatherLight(Vec2 at, double seconds); // a place on the screen; so is the next one
    void Begin(Vec2 from);

private:
    Vec3 OnGround(Vec2 onScreen) const;
    float FarthestFrom(Vec3 place) const; // corner of the picture, in units on the ground
    void RunWave(const LightWave& wave) const;
    void ThrowCoins(const LightWave& wave) const;

    friend Container;
    struct Needs {
        const MCamera& mCamera;
        const MGame& mGame;
        const Screen& screen;
        MPool& mPool;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    TemplateOf<PooledBehaviour> _dusk;
    TemplateOf<PooledParticleSystem> _ring, _coins;
    Ref<Object> _evening; // the one that has fallen
};
