#pragma once
#include "engine/content/Templates.h"
#include "engine/scene/Container.h"
#include "engine/scene/Math.h"

class MCamera;
class MGame;
class MPool;
class PooledParticleSystem;
class Screen;
class Tweens;

// The park as its income doubles: light runs over all of it from the button, and coins rain at both sides of the
// picture.
class BoostFeast {
public:
    void Construct(Templates& templates);
    static constexpr auto Inject = &BoostFeast::Construct;

    void Begin(Vec2 from) const; // a place on the screen

private:
    Vec3 OnGround(Vec2 onScreen) const;
    void RunWave(Vec3 from) const;
    void LetCoinsRain() const;

    friend Container;
    struct Needs {
        const MCamera& mCamera;
        const MGame& mGame;
        const Screen& screen;
        MPool& mPool;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    TemplateOf<PooledParticleSystem> _ring, _rain;
};
