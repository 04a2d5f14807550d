#pragma once
#include <functional>

#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Math.h"

class MPool;
class Random;
class Rect;
class Tweens;

// A ticket that is spent: it flies into the button that takes it. Its shield keeps fingers from everything meanwhile.
class FlyingWorldTicket : public PooledBehaviour {
public:
    Rect* _ticket = nullptr;
    TemplateOf<PooledBehaviour> _glitter; // behind it, and where it lands
    float _circleSpread = 260;            // units, from the button to where it begins
    float _flyTime = 0.7f;                // seconds, as all times here
    BezierEase _flyEase = BezierEase::InBack;
    float _startScale = 0, _targetScale = 1.3f, _endScale = 0.5f;
    float _upscaleTime = 0.25f, _downscaleTime = 0.2f;
    BezierEase _upscaleEase = BezierEase::OutBack, _downscaleEase = BezierEase::InQuad;
    Vec2 _tilt{-40, 40}; // degrees at first

    void Launch(Vec2 target, std::function<void()> onComplete); // pixels of the screen

private:
    Vec2 OnScreen(Vec2 end, Vec2 aside) const;

    friend Container;
    struct Needs {
        MPool& mPool;
        Tweens& tweens;
        Random& random;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(FlyingWorldTicket, (PooledBehaviour),
                      (_ticket, _glitter, _circleSpread, _flyTime, _flyEase, _startScale, _targetScale, _endScale,
                       _upscaleTime, _downscaleTime, _upscaleEase, _downscaleEase, _tilt))
