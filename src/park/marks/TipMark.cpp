#include "park/marks/TipMark.h"

#include <algorithm>

#include "core/texts/DoubleConverter.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "park/stations/BuildingInfo.h"
#include "park/tips/TipsInfo.h"

static const ContentKind<TipMark> tipMarkKind;

void TipMark::Add(TipsInfo& jar) {
    if (std::ranges::find(_jars, &jar, &Ref<TipsInfo>::Get) == _jars.end()) _jars.emplace_back(jar);
}

bool TipMark::IsFor(const TipsInfo& jar) const {
    const auto buildingOf = [](const TipsInfo& one) { return one.Owner().FindAbove<BuildingInfo>(); };
    return std::ranges::any_of(_jars, [&](const auto& own) { return own && buildingOf(*own) == buildingOf(jar); });
}

void TipMark::Wake() {
    _lifetime.Add(_body->Owner().Find<Button>()->Clicked.Subscribe([this] { Collect(); }));
}

void TipMark::Collect() const {
    for (const auto& jar : _jars)
        if (jar) jar->TryCollect.Raise();
}

void TipMark::AddTo(MarkPlan& plan) {
    static constexpr float Least = 0.8f; // of its size: a finger must find it from afar
    double amount = 0;
    const TipsInfo* first = nullptr;
    for (const auto& jar : _jars) {
        if (!jar || !jar->IsShown() || !jar->Owner().IsActive()) continue;
        if (!first) first = jar.Get();
        amount += jar->Amount.Get();
    }
    _body->Owner().SetActive(first != nullptr);
    if (!first) return;
    Show(amount);
    const float scale = plan.Scale(Least);
    _body->Owner().SetLocalScale(Vec3(scale));
    _mark.widget = _body.Get();
    _mark.of = first->Owner().Position();
    _mark.size = _body->Size() * scale;
    plan.Add(_mark);
}

void TipMark::Show(double amount) {
    if (std::exchange(_shown, amount) == amount) return;
    _amount->SetText(DoubleConverter::ToPrettyString(amount));
    _body->SetWidth(_amount->PreferredWidth() + _besideAmount);
}
