#include "rewards/WonAmount.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/SwitchToRectTransform.h"

static const ContentKind<WonAmount> wonAmountKind;

void WonAmount::Show(const std::string& text, const Rect& counter, double from, double until) {
    static constexpr double Pops = 0.2, Goes = 0.16; // seconds
    Rect& rect = *Owner().Find<Rect>();
    _label->SetText(text);
    rect.SetWidth(std::min(_label->PreferredWidth(), _widest));
    const Vec2 middle = SwitchToRectTransform(counter.MiddleOnScreen(), *Owner().Parent());
    const float aside = (counter.Size().x + rect.Size().x) / 2 + _gap;
    rect.SetAnchoredPosition(middle + Vec2(middle.x > 0 ? -aside : aside, 0)); // towards the middle of the screen
    Tweens& tweens = _needs->tweens;
    tweens.Scale(Owner(), Vec3(1), Pops).From(Vec3(0)).With({Ease::OutBack, 3}).After(from).On(*this);
    tweens.Scale(Owner(), Vec3(0), Goes).With(Ease::InBack).After(until).Then([this] { ReturnToPool(); }).On(*this);
}
