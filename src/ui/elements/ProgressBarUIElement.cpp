#include "ui/elements/ProgressBarUIElement.h"

#include <algorithm>
#include <cmath>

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

static Gradient ColorAt(const std::vector<Gradient>& colors, float fill) {
    const float place = std::clamp(fill, 0.f, 1.f) * static_cast<float>(colors.size() - 1);
    const Gradient &before = colors[static_cast<std::size_t>(std::floor(place))],
                   &after = colors[static_cast<std::size_t>(std::ceil(place))];
    const float part = place - std::floor(place);
    return {glm::mix(before.top, after.top, part), glm::mix(before.bottom, after.bottom, part)};
}

void ProgressBarUIElement::SetFill(float value) {
    _filling->_fill = value;
    ShowColor();
    OnUpdate();
}

void ProgressBarUIElement::ShowColor() const {
    if (_useColorFilling && !_gradient.empty()) _filling->_color = ColorAt(_gradient, CurrentFill());
}

float ProgressBarUIElement::CurrentFill() const { return _filling->_fill; }
