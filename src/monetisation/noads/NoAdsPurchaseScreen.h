#pragma once
#include <vector>

#include "engine/motion/Sequence.h"
#include "engine/scene/Math.h"
#include "ui/base/Window.h"

class CanvasGroup;
class Diorama;
class Graphic;
class Random;
class Rect;

struct BladeWay {
    Vec2 StartPoint{0}, EndPoint{0}; // units from the middle of the screen
};
BOOST_DESCRIBE_STRUCT(BladeWay, (), (StartPoint, EndPoint))

// Thanks for buying the game free of ads: a blade cuts their sign into pieces, which burst apart. It closes by itself.
class NoAdsPurchaseScreen : public Window {
public:
    using Super = Window;

    Ref<Diorama> _cutPartsParent; // the sign; it recoils from the blade
    std::vector<BladeWay> _bladePoints;
    float _bladeFlyTime = 0.35f; // seconds of the first cut; each further one is quicker
    float _bladeDelay = 0.12f;   // seconds before each cut
    Ref<Rect> _blade;            // its tip
    Ref<Graphic> _mainGlow;
    Ref<CanvasGroup> _back;
    float _mainShakeDuration = 1.5f; // seconds
    Vec2 _mainShakeStrength{11};     // units
    int _mainShakeVibrato = 14;      // times a second
    float _cutFeedbackStrength = 36, _cutFeedbackDuration = 0.24f;
    float _glowCooldownDuration = 1; // of the burst
    BezierEase _glowCooldownEase = BezierEase::OutSine, _partsSpreadEase = BezierEase::OutCubic;

    WindowType _windowType() const override { return {"NoAdsPurchaseScreen"}; }
    void Update() override;

private:
    void OnOpened() override;
    void FadeIn() override;
    Tween FadeOut() override;
    Tween Cut();
    Tween Shake();
    Tween Burst();
    Tween ShakePosition(Vec2 strength, float seconds, int vibrato, bool fadesOut) const;
    Object& Sign() const;
    Rect& Holder() const;

    struct Part {
        Object* it;
        Vec3 rest;
    };
    std::vector<Part> _parts;
    float _partsSpread = 0; // how far they have flown apart
    float _glow = 0;        // of the pieces

    friend Container;
    struct Needs {
        Random& random;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(NoAdsPurchaseScreen, (),
                      (_cutPartsParent, _bladePoints, _bladeFlyTime, _bladeDelay, _blade, _mainGlow, _back,
                       _mainShakeDuration, _mainShakeStrength, _mainShakeVibrato, _cutFeedbackStrength,
                       _cutFeedbackDuration, _glowCooldownDuration, _glowCooldownEase, _partsSpreadEase))
