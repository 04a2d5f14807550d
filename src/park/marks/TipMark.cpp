#include "park/marks/TipMark.h"

#include "core/texts/DoubleConverter.h"
#include "engine/content/ContentKind.h"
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
    _body->Owner().SetLocalScale(Vec3(scale));
    _mark.widget = _body.Get();
    _mark.of = _jar->Owner().Position();
    _mark.size = _body->Size() * scale;
    plan.Add(_mark);
}

void TipMark::Show(double amount) {
    if (std::exchange(_shown, amount) == amount) return;
    _amount->SetText(DoubleConverter::ToPrettyString(amount));
    _body->SetWidth(_amount->PreferredWidth() + _besideAmount);
}
