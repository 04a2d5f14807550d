#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Model;
class Tweens;

// Highlights a building: a band of light sweeps over it, while it blinks. It begins as its object is switched on.
// Models that it highlights are drawn by themselves, which costs time: only as long as it runs.
class BuildingHighlight : public Component {
public:
    float _highlightDur = 1;                           // seconds in which the band crosses the building
    BezierEase _highlightEase = BezierEase::InOutSine; // of the band
    float _highlightDelay = 0;                         // seconds until the band begins, in each round
    Color _highlightColor{1, 1, 1, 0.8f};              // of the band; alpha is its strength
    float _width = 0.3f;                               // units from the middle of the band to its edge
    bool _useBlink = true;                             // the whole building lights up, and darkens again
    float _blinkDur = 0.6f;                            // seconds of a blink, which begins with the round
    BezierEase _blinkEase = BezierEase::Linear;        // of its way up, and back
    Color _blinkColor{1};                              // of the blink
    float _maxPercent = 0.4f;                          // how much of that covers the building at most, from 0 to 1
    bool _useLoop = false;                             // again and again; else as often as `_rounds` says
    int _rounds = 1;

    void Enable() override { StartAnimation(); }
    void Disable() override { StopAnimation(); }

    void StartAnimation(); // anew, if it runs
    void StopAnimation();
    bool IsRunning() const { return _sequence.IsPlaying(); }

protected:
    struct Sweep {
        Vec3 from, to; // in the world
        Vec3 normal;   // the band lies across this direction; 0: there is no way to go
    };
    virtual std::vector<Model*> Lit() const = 0;
    virtual Sweep Way() const = 0;

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    std::vector<Ref<Model>> _lit; // while it runs
    Tween _sequence;
};
BOOST_DESCRIBE_STRUCT(BuildingHighlight, (),
                      (_highlightDur, _highlightEase, _highlightDelay, _highlightColor, _width, _useBlink, _blinkDur,
                       _blinkEase, _blinkColor, _maxPercent, _useLoop, _rounds))

// Highlights one model: the band goes from one point to another, such as two corners.
class HighlightController : public BuildingHighlight {
public:
    Model* _renderer = nullptr;                                         // the model
    Object *_leftBotClosePoint = nullptr, *_rightTopFarPoint = nullptr; // the band's way, from here to there

private:
    std::vector<Model*> Lit() const override { return {_renderer}; }
    Sweep Way() const override;
};
BOOST_DESCRIBE_STRUCT(HighlightController, (BuildingHighlight), (_renderer, _leftBotClosePoint, _rightTopFarPoint))

// Highlights several models at once, to promote what they make up: the band rises from their foot to their top.
class PromotionHighlightController : public BuildingHighlight {
public:
    std::vector<Model*> _renderers; // the models

private:
    std::vector<Model*> Lit() const override { return _renderers; }
    Sweep Way() const override;
};
BOOST_DESCRIBE_STRUCT(PromotionHighlightController, (BuildingHighlight), (_renderers))

// Climbs all that stands of its building, from the foot of its front to its far top.
class ClimbingLight : public BuildingHighlight {
public:
    void Enable() override {}

private:
    std::vector<Model*> Lit() const override;
    Sweep Way() const override;
};

// Whenever that has a reason to shine.
class BuildingShine final : public ClimbingLight {};
BOOST_DESCRIBE_STRUCT(BuildingShine, (BuildingHighlight), ())

// Once the window closes in which something was bought for it.
class GoldenLight final : public ClimbingLight {};
BOOST_DESCRIBE_STRUCT(GoldenLight, (BuildingHighlight), ())
