#include "ui/fade/FadeScreen.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Spotlight.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/fade/FadeMaskMode.h"

static const ContentKind<FadeScreen> fadeScreenKind;

void FadeScreen::SetTarget(const FadeMaskModeData& data, bool shouldFollow, bool isCircle) {
    _circleMode->SetActive(isCircle);
    _rectangleMode->SetActive(!isCircle);
    if (isCircle)
        _currentMode = *_circleMode;
    else
        _currentMode = *_rectangleMode;
    Mode().SetData(data);
    _shouldFollow = shouldFollow;
    _tutorialName = data.TutorialName;
}

void FadeScreen::SetWorldCamera(const Camera& camera) {
    _circleMode->SetWorldCamera(camera);
    _rectangleMode->SetWorldCamera(camera);
}

void FadeScreen::SetLabel(std::string text) { _label->SetText(std::move(text)); }

void FadeScreen::OnOpened() {
    Window::OnOpened();
    Mode().UpdatePos();
    Moving().Kill(Mode().Dark());
    Mode().ClearAnimation();
    HideLabel();
    Mode().Dark()._tint.a = 0;
}

void FadeScreen::FadeIn() {
    Window::FadeIn();
    Mode().OnFadeStarted();
    HideLabel();
    FadeTo(Moving(), Mode().Dark(), DefaultAlpha, _backAppearDur).With(_backAppearEase).Unscaled().Then([this] {
        if (_tutorialName == TutorialName::Push || _tutorialName == TutorialName::AssistantOpen) ShowLabel();
    });
    Mode().FadeIn();
}

Object* FadeScreen::Target() const { return _currentMode ? _currentMode->Target() : nullptr; }
bool FadeScreen::IsInPark() const { return FadeMaskMode::IsInPark(_tutorialName); }
Vec2 FadeScreen::LitPlace() const { return Vec2(Mode().MaskRect().Owner().Position()); }

void FadeScreen::ReanimateThings() {
    Mode().Dark()._tint.a = DefaultAlpha;
    Mode().UpdatePos();
    Mode().ClearAnimation();
    Mode().OnFadeStarted();
    HideLabel();
    Mode().FadeIn();
}

void FadeScreen::PlaceLabel() {
    static constexpr float Beside = 130; // units
    _label->Owner().Find<Rect>()->SetAnchoredPosition(Mode().GetLabelPos());
    _pointer->Find<Rect>()->SetAnchoredPosition(Mode().MaskRect().AnchoredPosition() - Vec2(Beside, 0));
}

void FadeScreen::ShowLabel() {
    Object& label = _label->Owner();
    PlaceLabel();
    label.SetActive(true);
    _pointer->SetActive(true);
    _pointing = Moving()
                    .Move(*_pointer->Children().front(), Axis::Y, 40, 0.42)
                    .From(0)
                    .With(Ease::OutSine)
                    .BackAndForth()
                    .Forever()
                    .Unscaled()
                    .On(*this);
    const Sequence pulse = Moving().InOrder();
    pulse.Append(Moving().DampedScale(label, 0.7, 4, 3.9f, 4)).Pause(0.1);
    _loopedSequence = pulse.Forever().Unscaled().On(*this);
}

void FadeScreen::HideLabel() {
    _loopedSequence.Kill();
    _pointing.Kill();
    _label->Owner().SetActive(false);
    _pointer->SetActive(false);
}

void FadeScreen::LateUpdate() {
    const Vec2 canvas = Owner().Find<Rect>()->Size();
    if (!_shouldFollow && canvas == _canvasSize) return; // a window was pulled larger, a phone turned
    _canvasSize = canvas;
    Mode().UpdatePos();
    PlaceLabel();
}

Tween FadeScreen::FadeOut() {
    const float seconds = std::exchange(_nextFadeOut, {}).value_or(_backDisappearDur);
    Moving().Kill(Mode().Dark());
    Mode().ClearAnimation();
    return FadeTo(Moving(), Mode().Dark(), 0, seconds).With(_backDisappearEase).Unscaled();
}

void FadeScreen::OnClosed() {
    Window::OnClosed();
    HideLabel();
    _shouldFollow = false;
}
