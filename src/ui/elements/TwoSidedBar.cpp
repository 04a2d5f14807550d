/*
 * Shows an amount as text and as two fills, one behind the other. SetProgress moves them with
 * tweens, UpdateImmediate sets them at once, and both first kill the tweens still under way, which
 * would otherwise go on changing the fills.
 */
#include "ui/elements/TwoSidedBar.h"

#include <spdlog/fmt/fmt.h>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetMotion.h"

static const ContentKind<TwoSidedBar> twoSidedBarKind;

static std::string Progress(int amount, float of) { return fmt::format("{}/{}", amount, of); }

// Without a target above zero the bar counts as full.
static float Part(int amount, float of) { return of > 0 ? static_cast<float>(amount) / of : 1; }

void TwoSidedBar::SetProgress(int next, float target) {
    SetLabel(Progress(next, target));
    ClearAnimations();
    // Zero means a new start: the bar may first run full, and only then drops to empty.
    if (next != 0)
        Fill(Part(next, target));
    else if (_useAnimationForReset)
        Fill(1).Then([this] { Set(0); });
    else
        Set(0);
}

void TwoSidedBar::UpdateImmediate(int nextAmount, float maxAmount) {
    ClearAnimations();
    Set(Part(nextAmount, maxAmount));
    SetLabel(Progress(nextAmount, maxAmount));
}

void TwoSidedBar::SetLabel(std::string text) { _progressLabel->SetText(std::move(text)); }

void TwoSidedBar::Set(float part) {
    _filling->_fill = part;
    _fillingBack->_fill = part;
}

Tween TwoSidedBar::Fill(float part) {
    // From 0.2 to 0.6 the way is 0.4: each fill takes 0.6 seconds by default, and the front starts
    // 0.1 later.
    const float way = std::abs(part - _filling->_fill);
    _activeTweens.push_back(FillTo(_needs->tweens, *_fillingBack, part, way * _fullFillingDur).With(_fillingEase));
    _activeTweens.push_back(
        FillTo(_needs->tweens, *_filling, part, way * _fullFillingDur).With(_fillingEase).After(way * _fillingDelay));
    // The front's tween ends last, so what is chained to it finds both fills done.
    return _activeTweens.back();
}

void TwoSidedBar::ClearAnimations() {
    for (const Tween& tween : std::exchange(_activeTweens, {})) tween.Kill();
}
