/*
 * Keeps the mark of one tip jar up to date. Each AddTo reads the jar, hides or shows the body,
 * refreshes text and size, and hands the mark to the plan; a tap only asks the jar to collect.
 */
#include "park/marks/TipMark.h"

#include <cmath>

#include "core/texts/DoubleConverter.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "park/tips/TipsInfo.h"

static const ContentKind<TipMark> tipMarkKind;

void TipMark::Wake() {
    _lifetime.Add(_body->Owner().Find<Button>()->Clicked.Subscribe([this] {
        if (_jar) _jar->TryCollect.Raise();
    }));
}

void TipMark::AddTo(MarkPlan& plan) {
    static constexpr float Least = 0.8f; // of its size: a finger must find it from afar
    const bool isShown = _jar && _jar->IsShown() && _jar->Owner().IsActive();
    _body->Owner().SetActive(isShown);
    if (!isShown) return;
    Show(_jar->Amount.Get());
    const float scale = plan.Scale(Least);
    _body->Owner().SetLocalScale(scale * Vec3(1 + 0.3f * _stretched, 1 + _stretched, 1));
    _mark.widget = _body.Get();
    _mark.of = _jar->Owner().Position();
    _mark.size = _body->Size() * scale;
    plan.Add(_mark);
}

// Compares with the amount shown last: a rise hops, a fall such as 50 to 0 only rewrites the text.
// The width follows the new text, so AddTo calls this before it measures the body.
void TipMark::Show(double amount) {
    const double before = std::exchange(_shown, amount);
    if (before == amount) return;
    if (amount > before) Hop();
    _amount->SetText(DoubleConverter::ToPrettyString(amount));
    _body->SetWidth(_amount->PreferredWidth() + _besideAmount);
}

// It springs up from its lower edge, and ducks a little as it lands.
void TipMark::Hop() {
    static constexpr float Stretches = 0.7f; // of its height, at most
    static constexpr double Springs = 0.6;   // seconds
    const auto stretch = [this](const float& left) {
        // One full sine wave that fades: with 0.75 left it stands 0.7 * 0.75 = 0.525 taller, with
        // 0.25 left 0.175 lower, and at the end it is back to 0.
        _stretched = Stretches * left * std::sin(glm::two_pi<float>() * (1 - left));
    };
    _needs->tweens.Value(1, 0, Springs, stretch).With(Ease::Linear).On(*this).ForShow();
}
