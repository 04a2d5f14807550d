/*
 * Slides a lamp outwards to the place it had on waking, which is also where it is put back when
 * disabled.
 */
#include "candyshop/machine/wheel/WheelLamp.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/WidgetMotion.h"

static const PictureKind<WheelLamp> wheelLampKind;

void WheelLamp::Wake() { _defaultPos = Owner().Find<Rect>()->AnchoredPosition(); }

void WheelLamp::Switch(bool lampOn) const {
    _lampOn->SetActive(lampOn);
    _lampOff->SetActive(!lampOn);
}

void WheelLamp::AnimateAppear(double after, double duration) {
    // Scaling the place shortens both coordinates alike: with 0.86, a lamp at (100, 200) starts
    // from (86, 172).
    MoveTo(_needs->tweens, *Owner().Find<Rect>(), _defaultPos, duration)
        .From(_startPos * _defaultPos)
        .With(Ease::OutBack)
        .After(after)
        .On(*this);
}

void WheelLamp::Disable() {
    _needs->tweens.Kill(*this);
    Owner().Find<Rect>()->SetAnchoredPosition(_defaultPos);
}
