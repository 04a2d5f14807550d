#include "park/marks/TipMark.h"

#include <algorithm>

#include "core/texts/DoubleConverter.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "park/marks/ParkMarks.h"
#include "park/stations/BuildingInfo.h"
#include "park/tips/TipsInfo.h"
#include "ui/base/MUI.h"
#include "view/camera/MCamera.h"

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

void TipMark::OnSight() {
    std::erase_if(_jars, [](const auto& jar) { return !jar; });
    if (_jars.empty()) return Owner().Destroy(); // with the park
    double amount = 0;
    const TipsInfo* first = nullptr;
    for (const auto& jar : _jars) {
        if (!jar->IsShown() || !jar->Owner().IsActive()) continue;
        if (!first) first = jar.Get();
        amount += jar->Amount.Get();
    }
    _body->Owner().SetActive(first != nullptr);
    if (!first) return _aside.Begin();
    Show(amount);
    Follow(*first);
}

void TipMark::Show(double amount) {
    if (std::exchange(_shown, amount) == amount) return;
    _amount->SetText(DoubleConverter::ToPrettyString(amount));
    _body->SetWidth(_amount->PreferredWidth() + _besideAmount);
}

Vec2 TipMark::PlaceOf(const TipsInfo& jar) const {
    return _needs->mUI.GetUIPositionCentred(_needs->mCamera.WorldCamera(), jar.Owner().Position());
}

void TipMark::Follow(const TipsInfo& jar) {
    static constexpr float Least = 0.8f; // of its size: a finger must find it from afar
    const float scale = std::max(_needs->parkMarks.Scale(), Least);
    const Vec2 size = _body->Size() * scale;
    const Vec2 below(0, -size.y); // the building above it stays free for the finger
    Vec2 anchor = PlaceOf(jar) + below;
    anchor.x = _needs->mUI.KeptWhole(anchor.x, size.x);
    const Vec2 low = anchor - Vec2(size.x / 2, 0);
    const auto aside = Obstacles(_needs->mUI, &_body->Owner()).WayOff(low, low + size);
    _body->SetAnchoredPosition(anchor + _aside.Follow(aside.value_or(Vec2(0)), _needs->clock));
    _body->Owner().SetLocalScale(Vec3(scale));
}
