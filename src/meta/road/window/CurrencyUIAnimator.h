#pragma once
#include <functional>
#include <map>

#include "engine/content/Templates.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/Math.h"
#include "meta/road/coins/IdleRunningCurrency.h"

class MPool;
class Random;
class Rect;
class Tweens;

struct AnimationConfiguration {
    TemplateOf<PooledBehaviour> Icon;
    Ref<Rect> TargetPoint;                                    // there it lands,
    Ref<Rect> BounceTarget;                                   // which lets this jump
    float StartScaleCoefficient = 1, ScaleCoefficient = 0.6f; // at its ends
    float BounceStrength = 0.15f, BounceDur = 0.2f;           // seconds
    float Duration = 0.7f;                                    // seconds
    Vec2 VerticalRange{0}, HorizontalRange{0}; // how far the middle of its bow lies out, as parts of the way
    Vec2 RotationRange{0};                     // degrees
    BezierEase MotionEase = BezierEase::InQuad;
};
BOOST_DESCRIBE_STRUCT(AnimationConfiguration, (),
                      (Icon, TargetPoint, BounceTarget, StartScaleCoefficient, ScaleCoefficient, BounceStrength,
                       BounceDur, Duration, VerticalRange, HorizontalRange, RotationRange, MotionEase))

// Coins fly in a bow from the road to their counters. One that doesn't arrive, because the player leaves, tells nobody.
class CurrencyUIAnimator : public Component {
public:
    std::map<IdleRunningCurrencyType, AnimationConfiguration> _configurations;
    Ref<Rect> _mainParent;                              // they fly on this
    Ref<Rect> _pfxParent;                               // and this is behind them
    TemplateOf<PooledBehaviour> _currencyPFX;           // where the runner picks one up
    float _spread = 0.3f;                               // of the flight: the time in which those of a bag spread out,
    float _startScaleCoeff = 0.4f;                      // and grow from this part of their size
    float _idleInterval = 0.25f, _spawnInterval = 0.1f; // seconds that they wait there; from one to the next

    void PlayEffect(Vec2 onScreen) const;
    void Animate(IdleRunningCurrencyType type, Vec2 onScreen, std::function<void()> onAnimated);
    // One of several out of a bag.
    void AnimateFromBag(Vec2 bag, Vec2 onScreen, int index, std::function<void()> onAnimated);

    void Disable() override;

private:
    struct Flight {
        const AnimationConfiguration& how;
        PooledBehaviour& icon;
        Rect& rect;
        Vec2 from;
    };
    Flight Begin(IdleRunningCurrencyType type, Vec2 onScreen);
    void Fly(const Sequence& run, const Flight& flight, std::function<void()> onAnimated);
    Vec2 OnParent(Vec2 onScreen) const;

    friend Container;
    struct Needs {
        MPool& mPool;
        Random& random;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    std::vector<Ref<PooledBehaviour>> _flying;
};
BOOST_DESCRIBE_STRUCT(CurrencyUIAnimator, (),
                      (_configurations, _mainParent, _pfxParent, _currencyPFX, _spread, _startScaleCoeff, _idleInterval,
                       _spawnInterval))
