/*
 * Hangs a mark with a price over a point in the park. HangOver has to come first, as AddTo leaves
 * out a mark without a point. Show and Hide animate _grown, and AddTo multiplies it by the plan's
 * scale for the widget's size.
 */
#include "park/buildings/marks/BuildingMark.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"

static const ContentKind<BuildingMark> buildingMarkKind;

static constexpr float Small = 0.3f; // of its size, where it begins to grow

void BuildingMark::SetCost(const std::string& text) {
    if (_cost) _cost->SetText(text);
    if (_free) _free->SetActive(text.empty());
}

void BuildingMark::HangOver(Object& point, bool isHitInPark) {
    _point = point;
    _isHitInPark = isHitInPark;
    _mark.widget = Owner().Find<Rect>();
}

void BuildingMark::Show() {
    Owner().SetActive(true);
    _grown = Small;
    // Stops a Hide still under way, whose end would switch the mark off again just after it was
    // shown.
    _moving.Kill();
    _moving = GrowTo(1, 0.25).With(Ease::OutBack);
}

void BuildingMark::Hide() {
    _moving.Kill();
    _moving = GrowTo(Small, 0.1).With(Ease::InSine).Then([this] { Owner().SetActive(false); });
}

Tween BuildingMark::GrowTo(float size, double seconds) {
    return _needs->tweens.To([this] { return _grown; }, [this](float now) { _grown = now; }, size, seconds).On(*this);
}

void BuildingMark::AddTo(MarkPlan& plan) {
    if (!_point) return;
    const float scale = plan.Scale(_leastScale);
    _mark.of = _point->Position();
    // Leaves out _grown, so the room the mark asks for doesn't change while it grows or shrinks.
    _mark.size = _mark.widget->Size() * scale;
    Owner().SetLocalScale(Vec3(scale * _grown));
    // At its place, a mark that can be hit in the park leaves touches to the collider there;
    // pushed aside, it has to take them itself.
    const bool takesTouches = !_isHitInPark || _mark.IsAside();
    Owner().Find<Panel>()->_takesTouches = takesTouches;
    Owner().Find<Button>()->SetEnabled(takesTouches);
    plan.Add(_mark);
}

Signal<>& BuildingMark::Tapped() const { return Owner().Find<Button>()->Clicked; }
