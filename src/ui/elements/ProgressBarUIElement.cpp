#include "ui/elements/ProgressBarUIElement.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Panel.h"

static const ContentKind<ProgressBarUIElement> progressBarUIElementKind;

static float Rise(float from, float to) { return std::clamp(to - from, 0.f, 1.f); }

void ProgressBarUIElement::Fill(float startVal, float endVal, std::function<void()> callback) {
    _needs->tweens
        .Value(startVal, endVal, Rise(startVal, endVal) * _fillDuration, [this](float value) { SetFill(value); })
        .Then(std::move(callback))
        .On(*this);
}

float ProgressBarUIElement::FillTo(float endValue) {
    const float from = CurrentFill();
    Fill(from, endValue);
    return Rise(from, endValue) * _fillDuration;
}

void ProgressBarUIElement::SetFill(float value) {
    _filling->_fill = value;
    OnUpdate();
}

float ProgressBarUIElement::CurrentFill() const { return _filling->_fill; }
