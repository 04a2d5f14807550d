#pragma once
#include <boost/describe.hpp>

#include "engine/motion/Ease.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"
#include "ui/fade/TutorialName.h"

class BaseUI;
class Camera;
class Object;
class Rect;
class Spotlight;
class Tweens;

struct FadeMaskModeData {
    ::TutorialName TutorialName = ::TutorialName::None;
    Ref<Object> Target; // a widget, or a thing in the park
    Vec2 RectSize{0};   // of a rectangular hole, in units; 0: as before
    float ModifierRadius = 0;
};

// The hole in the dark, over what the player should tap. It narrows onto it.
class FadeMaskMode : public Component {
public:
    void SetWorldCamera(const Camera& camera) { _worldCamera = &camera; }
    virtual void SetData(const FadeMaskModeData& data);
    void SetActive(bool on);
    void UpdatePos(); // over the target

    virtual void OnFadeStarted() = 0; // wide open
    virtual void FadeIn() = 0;
    virtual void ClearAnimation() = 0;
    virtual Vec2 GetLabelPos() const = 0; // on the canvas, from its middle

    Rect& MaskRect() const;
    Spotlight& Dark() const;
    Object* Target() const { return _target.Get(); }
    static bool IsInPark(TutorialName tutorial); // else the target is a widget

protected:
    TutorialName _tutorialName = TutorialName::None;

    friend Container;
    struct Needs {
        BaseUI& baseUI;
        Tweens& tweens;
    };
    Given<Needs> _needs;

private:
    const Camera* _worldCamera = nullptr;
    Ref<Object> _target;
};

class CircleFadeMaskMode : public FadeMaskMode { // with a soft edge; longer when an arrow stands over the target
public:
    static constexpr float MaxFalloff = 4330;

    float _circleAppearDur = 0.55f, _circleAppearDelay = 0.2f; // seconds
    BezierEase _circleAppearEase = BezierEase::OutSine;

    static float GetFalloff(TutorialName tutorial); // units

    void SetData(const FadeMaskModeData& data) override;
    void OnFadeStarted() override;
    void FadeIn() override;
    void ClearAnimation() override;
    Vec2 GetLabelPos() const override;
};
BOOST_DESCRIBE_STRUCT(CircleFadeMaskMode, (), (_circleAppearDur, _circleAppearDelay, _circleAppearEase))

class RectangleFadeMaskMode : public FadeMaskMode {
public:
    float _dur = 0.55f, _delay = 0.2f; // seconds
    BezierEase _ease = BezierEase::OutSine;

    void SetData(const FadeMaskModeData& data) override;
    void OnFadeStarted() override;
    void FadeIn() override;
    void ClearAnimation() override;
    Vec2 GetLabelPos() const override;
};
BOOST_DESCRIBE_STRUCT(RectangleFadeMaskMode, (), (_dur, _delay, _ease))
