/*
 * Flies a button's picture from the middle of the screen to its place. SetStartParams hides the
 * button, Animate starts the flight after two frames, and SetEndParams puts all back at rest.
 * _isUnderWay marks an announcement that has yet to end: it ends with Ended on arrival, or with
 * GivenUp if Clear breaks it off.
 */
#include "park/announcing/AnnounceIcon.h"

#include "engine/frame/Random.h"
#include "engine/scene/Numbers.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/CurveMotion.h"
#include "engine/widgets/WidgetMotion.h"
#include "park/announcing/AnnounceIconController.h"
#include "park/screen/GameScreen.h"
#include "ui/base/BaseUI.h"
#include "ui/base/FlyingElementsCanvas.h"
#include "ui/screen/ScreenButton.h"

static constexpr double FlyTime = 1;          // seconds
static constexpr float GreatestSwerve = 0.3f; // of the distance, to either side

void AnnounceIcon::Construct(AnnounceIconController& controller) {
    controller.Add(*this);
    // A new icon starts at rest, with its button in use, until it is announced.
    SetEndParams();
}

void AnnounceIcon::SetStartParams() {
    _isAway = true;
    _animatedIcon->Owner().SetActive(false);
    Owner().Find<CanvasGroup>()->_isInteractable = false;
    Owner().Find<CanvasGroup>()->_alpha = 0;
    _inFront = ScreenButton::PutInFront(Owner());
}

void AnnounceIcon::SetEndParams() {
    _isAway = false;
    Object& icon = _animatedIcon->Owner();
    icon.SetActive(true);
    // The flight changes the parent, the scale and the position, so all three are put back.
    icon.SetParent(_endPoint->Owner(), false);
    icon.SetLocalScale(Vec3(1));
    _animatedIcon->SetAnchoredPosition(Vec2(0));
    if (_flyingRect) FlyingElementsCanvas::ClearRect(*_flyingRect);
    _flyingRect = nullptr;
    _inFront = nullptr;
    Owner().Find<CanvasGroup>()->_alpha = 1;
    Owner().Find<CanvasGroup>()->_isInteractable = true;
}

void AnnounceIcon::Animate() {
    // Set before the check, so that Clear raises GivenUp for an icon that isn't active, and
    // whoever waits for an end gets one.
    _isUnderWay = true;
    if (!IsActive()) return Clear(); // nobody would see it
    StartRoutine("announce a feature", FlySoon());
}

void AnnounceIcon::Clear() {
    _seq.Kill();
    // The fade of the button isn't part of _seq and has to be stopped by itself, or it would still
    // change the alpha afterwards.
    _needs->tweens.Kill(*Owner().Find<CanvasGroup>());
    SetEndParams();
    // The flag is cleared as it is read, so a second Clear raises nothing.
    if (std::exchange(_isUnderWay, false)) GivenUp.Raise();
}

void AnnounceIcon::Disable() {
    if (!In().life.Token().IsCancelled()) Clear();
}

Task<> AnnounceIcon::FlySoon() {
    co_await Frames{2};
    // The end point's position is read in Fly, so it is the one after these frames, not the one at
    // the call of Animate.
    Fly();
}

void AnnounceIcon::Fly() {
    const BaseUI& ui = _needs->baseUI;
    Tweens& tweens = _needs->tweens;
    const Vec2 end = ui.GetUIPositionCentred(_endPoint->Owner().Position()), bend = GetTempPos(_startPoint, end);

    if (_flyingRect) FlyingElementsCanvas::ClearRect(*_flyingRect);
    Rect& flying = Owner().FindAbove<GameScreen>()->Owner().FindBelow<FlyingElementsCanvas>()->GetRect();
    _flyingRect = flying;
    flying.SetAnchoredPosition(_startPoint);
    // Two objects share the motion: the carrier follows the curve and takes on the end scale,
    // while the icon inside it pops up and punches. So both scales can change at the same time.
    Object &icon = _animatedIcon->Owner(), &carrier = flying.Owner();
    icon.SetParent(carrier, false);
    icon.SetActive(true);
    _animatedIcon->SetAnchoredPosition({0, _startYPos});

    static constexpr double ButtonAppearsIn = 0.3; // just before its picture arrives
    // With the default values the delay is 0.45 + 0.1 + 1 - 0.3 = 1.25 seconds. The fade is then
    // complete at 1.55, just as the picture lands.
    FadeTo(tweens, *Owner().Find<CanvasGroup>(), 1, ButtonAppearsIn)
        .After(static_cast<double>(_appearDur + _interval) + FlyTime - ButtonAppearsIn);
    _seq = tweens.InOrder();
    _seq.Append(tweens.Scale(icon, Axis::X, 1, _appearDur).From(_appearStartScale).With(_appearHorScaleEaseEase))
        .Join(tweens.Scale(icon, Axis::Y, 1, _appearDur).From(_appearStartScale).With(_appearVerScaleEaseEase))
        .Join(MoveTo(tweens, *_animatedIcon, Axis::Y, 0, _appearDur).With(_appearMotionEase))
        .Pause(_interval)
        .Append(tweens.PunchScale(icon, Vec3(_punchStr), _punchDur, 2, 0.2f))
        .Join(DoMoveByCurve(tweens, flying, _startPoint, bend, end, FlyTime).With(Ease::InOutCubic))
        .Join(tweens.Scale(carrier, _endPoint->Owner().LocalScale(), FlyTime))
        .Call([this] {
            // Cleared before Ended is raised, so that a listener that calls Clear doesn't cause
            // GivenUp as well.
            _isUnderWay = false;
            SetEndParams();
            Ended.Raise();
        });
    _seq.On(*this);
}

Vec2 AnnounceIcon::GetTempPos(Vec2 start, Vec2 end) const {
    const float side = _needs->random.Range("AnnounceIconSide", -1, 1) >= 0 ? 1.f : -1.f,
                rise = std::abs(start.y - end.y);
    // A steeper way sags by a smaller share. With the default ranges, a rise of 500 units counts
    // as 1 and bends 500 * 0.1 = 50 units below the lower end; a rise of 1 counts as 0 and bends 1
    // * 10 = 10 units below.
    const float far = Evaluate(_diffEase, Remap(rise, _diffRange.x, _diffRange.y, 0, 1));
    const float sag = Remap(far, 0, 1, _offsetRange.x, _offsetRange.y);
    return {GetCoord(_needs->random, "AnnounceIconSwerve", start.x, end.x, {0, GreatestSwerve}, side),
            glm::min(start.y, end.y) - rise * sag};
}
