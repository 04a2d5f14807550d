#pragma once
#include <functional>
#include <string>

#include "core/pool/PooledBehaviour.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Math.h"

class CanvasGroup;
class Label;
class Rect;
class Tweens;

enum class TipDirection { Up, Down };

// A toast: a word that appears where the player tapped, floats away and fades: why something can't be done yet.
class SpammedTip : public PooledBehaviour {
public:
    using ListedAs = SpammedTip;

    Rect *_mainRect = nullptr, *_rect = nullptr; // its place, and the body that floats from there
    CanvasGroup* _cg = nullptr;
    Label* _label = nullptr;
    float _flightDur = 1, _flightDelay = 0; // seconds
    float _flightHeight = 36;               // units from its place, up or down
    BezierEase _flightEase = BezierEase::OutQuad;
    float _fadeOutDur = 0.3f, _fadeOutDelay = 4, _fadeOutValue = 0; // the delay counts from the beginning
    BezierEase _fadeOutEase = BezierEase::InQuad;

    // The place may depend on how large the tip is.
    void Show(std::function<Vec2(Vec2 size)> getAnchorPos, std::string label, TipDirection tipDirection);
    static void PutAwayAll(const Scene& scene); // something else is to be seen there now
    static Vec2 GetDir(TipDirection direction) { return {0, direction == TipDirection::Down ? -1 : 1}; }

    void Disable() override;

private:
    Task<> Fly(std::function<Vec2(Vec2 size)> getAnchorPos, TipDirection direction);
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(SpammedTip, (PooledBehaviour),
                      (_mainRect, _rect, _cg, _label, _flightDur, _flightDelay, _flightHeight, _flightEase, _fadeOutDur,
                       _fadeOutDelay, _fadeOutValue, _fadeOutEase))
