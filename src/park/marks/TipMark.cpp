#include "park/marks/TipMark.h"

#include <algorithm>

#include "core/stats/LevelStats.h"
#include "core/texts/DoubleConverter.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "park/marks/ParkMarks.h"
#include "park/quiet/QuietMoment.h"
#include "park/stations/BuildingInfo.h"
#include "park/tips/TipsInfo.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "ui/base/MUI.h"
#include "view/camera/MCamera.h"

static const ContentKind<TipMark> tipMarkKind;

namespace PrefKeys {
static const PrefKey<int> TipsExplained{"Pref_Tips_Explained"};
}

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
    _needs->prefsManager.SetInt(PrefKeys::TipsExplained, 1);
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
    _hint->Owner().SetActive(MustExplain(amount, PlaceOf(*first)));
    const bool hasRoom = Follow(*first);
    if (!_hint->IsActive()) return;
    if (hasRoom) return Explain();
    _hint->Owner().SetActive(false);
    Follow(*first); // alone
}

void TipMark::Show(double amount) {
    if (std::exchange(_shown, amount) == amount) return;
    _amount->SetText(DoubleConverter::ToPrettyString(amount));
    _body->SetWidth(_amount->PreferredWidth() + _besideAmount);
}

// Once it is worth a tap, and can be seen.
bool TipMark::MustExplain(double amount, Vec2 place) const {
    static constexpr double Share = 0.01; // of the player's money
    static constexpr float Rows = 420;    // units that the main screen takes above and below
    const Vec2 edge = _needs->mUI.ScaledRectSize() * 0.5f;
    if (std::abs(place.x) > edge.x || std::abs(place.y) > edge.y - Rows) return false;
    if (amount < _needs->levelStats.Money.Get() * Share || _needs->quietMoment.IsPlayerBuying()) return false;
    return !_needs->prefsManager.HasKey(PrefKeys::TipsExplained) &&
           std::ranges::none_of(In().All<TipMark>(),
                                [this](const TipMark* other) { return other != this && other->_hint->IsActive(); });
}

void TipMark::Explain() {
    static constexpr double Reading = 10, LongestLook = 0.1; // seconds; the latter from picture to picture
    const double now = _needs->clock.UnscaledTime();
    _explainedFor += std::min(now - std::exchange(_seenAt, now), LongestLook);
    if (_explainedFor > Reading) _needs->prefsManager.SetInt(PrefKeys::TipsExplained, 1);
}

// The hint can be read as a whole, and so can the amount below it.
std::optional<Vec2> TipMark::WayOff(Vec2 anchor, float scale) const {
    static constexpr float Margin = 24;
    const Vec2 size = _body->Size() * scale;
    Vec2 low = anchor - Vec2(size.x / 2, 0), high = low + size;
    if (_hint->IsActive()) {
        const Vec2 hint = _hint->Size() * scale;
        const float room = _needs->mUI.ScaledRectSize().x / 2 - Margin - hint.x / 2;
        const float middle = std::clamp(anchor.x, -room, room), aside = (middle - anchor.x) / scale;
        _hint->SetAnchoredPosition({aside, _hint->AnchoredPosition().y});
        _hintTail->SetAnchoredPosition({-aside, _hintTail->AnchoredPosition().y});
        low.x = std::min(low.x, middle - hint.x / 2);
        high = {std::max(high.x, middle + hint.x / 2), high.y + _hint->AnchoredPosition().y * scale + hint.y};
    }
    return Obstacles(_needs->mUI, &_body->Owner()).WayOff(low, high);
}

Vec2 TipMark::PlaceOf(const TipsInfo& jar) const {
    return _needs->mUI.GetUIPositionCentred(_needs->mCamera.WorldCamera(), jar.Owner().Position());
}

bool TipMark::Follow(const TipsInfo& jar) {
    static constexpr float Least = 0.8f; // of its size: a finger must find it from afar
    const float scale = std::max(_needs->parkMarks.Scale(), Least);
    const Vec2 size = _body->Size() * scale;
    const Vec2 below(0, -size.y); // the building above it stays free for the finger
    Vec2 anchor = PlaceOf(jar) + below;
    anchor.x = _needs->mUI.KeptWhole(anchor.x, size.x);
    const auto aside = WayOff(anchor, scale);
    _body->SetAnchoredPosition(anchor + _aside.Follow(aside.value_or(Vec2(0)), _needs->clock));
    _body->Owner().SetLocalScale(Vec3(scale));
    return aside.has_value();
}
