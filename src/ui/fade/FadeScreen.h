#pragma once
#include "ui/base/Window.h"
#include "ui/fade/FadeMaskMode.h"

class Label;

// The spotlight of a tutorial highlights what the player should tap: it darkens the screen but for a hole there. Choose
// the target first, then open it by fade. It moves on while the time scale is 0.
class FadeScreen : public Window {
public:
    static constexpr float DefaultAlpha = 0.6f;

    Ref<CircleFadeMaskMode> _circleMode;
    Ref<RectangleFadeMaskMode> _rectangleMode;
    Ref<Label> _label;                                     // a hint below the hole
    Ref<Object> _pointer;                                  // comes with the hint: at the side of what to tap
    float _backAppearDur = 0.4f, _backDisappearDur = 0.4f; // seconds
    BezierEase _backAppearEase = BezierEase::OutSine, _backDisappearEase = BezierEase::InSine;

    WindowType _windowType() const override { return {"FadeScreen"}; }

    void SetTarget(const FadeMaskModeData& data, bool shouldFollow, bool isCircle);
    void SetWorldCamera(const Camera& camera);
    void SetLabel(std::string text);
    void SetFadeOutDur(float seconds) { _nextFadeOut = seconds; } // of the next one only
    void ReanimateThings();                                       // shows a new target while it stays open
    Object* Target() const;                                       // what the light is on; none when that is gone
    bool IsInPark() const;                                        // or a widget
    Vec2 LitPlace() const;                                        // the middle of the light, in pixels

    void LateUpdate() override;

protected:
    Tween FadeOut() override;
    void FadeIn() override;
    void OnOpened() override;
    void OnClosed() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

private:
    FadeMaskMode& Mode() const { return *_currentMode; }
    void ShowLabel();
    void HideLabel();
    void PlaceLabel();

    Ref<FadeMaskMode> _currentMode;
    TutorialName _tutorialName = TutorialName::None;
    bool _shouldFollow = false;
    Vec2 _canvasSize{0}; // when the hole was last placed
    std::optional<float> _nextFadeOut;
    Tween _loopedSequence, _pointing;
};
BOOST_DESCRIBE_STRUCT(FadeScreen, (),
                      (_circleMode, _rectangleMode, _label, _pointer, _backAppearDur, _backDisappearDur,
                       _backAppearEase, _backDisappearEase))
