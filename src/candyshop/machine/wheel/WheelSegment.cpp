/*
 * Shows a field of the wheel as locked or open, and plays the change from one to the other.
 * Whether _open is active is the only record of the state. So IsOpen says yes from the first step
 * of AnimateUnlocking, while the cover is still fading.
 */
#include "candyshop/machine/wheel/WheelSegment.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Graphic.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<WheelSegment> wheelSegmentKind;

Object& WheelSegment::Lock() const { return _cover->Owner(); }

bool WheelSegment::IsOpen() const { return _open->IsActiveItself(); }

void WheelSegment::Cheer() { _needs->tweens.PunchScale(*_mainRect, Vec3(0.2f), 0.7, 3); }

void WheelSegment::ShowInFront() const { Owner().SetPlaceAmongSiblings(Owner().Parent()->Children().size() - 1); }

void WheelSegment::Switch(bool isLocked) {
    // Running tweens go first, or an unlocking cut short would go on changing the alpha and scale
    // reset here.
    _needs->tweens.Kill(*this);
    _cover->_alpha = 1;
    _mainRect->SetLocalScale(Vec3(1));
    _cover->Owner().SetActive(isLocked);
    _closed->SetActive(isLocked);
    _open->SetActive(!isLocked);
}

Tween WheelSegment::AnimateUnlocking() {
    static constexpr double Punch = 0.45, Fade = 0.2; // seconds
    Tweens& tweens = _needs->tweens;
    // The fade joins the punch, so the two take 0.45 seconds together, not 0.65. The flash runs
    // apart from this sequence.
    return tweens.InOrder()
        .Call([this] {
            _open->SetActive(true);
            ShowInFront();
            FadeTo(_needs->tweens, *_flash, 0, 0.4).From(1).With(Ease::InQuad);
            _sparks->Play();
        })
        .Append(tweens.PunchScale(*_mainRect, Vec3(0.22f), Punch, 2))
        .Join(FadeTo(tweens, *_cover, 0, Fade).With(Ease::OutSine))
        .Then([this] { Switch(false); })
        .On(*this);
}
