/*
 * Shows, hides and places a mark with a price and a button. Show and Hide share one tween, so each
 * stops the other's motion before it starts its own, and Place supplies the scale that Show grows
 * to.
 */
#include "park/buildings/BuildingMark.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"

static const ContentKind<BuildingMark> buildingMarkKind;

void BuildingMark::SetCost(const std::string& text) {
    if (_cost) _cost->SetText(text);
    if (_free) _free->SetActive(text.empty());
}

void BuildingMark::Show() {
    Owner().SetActive(true);
    _moving.Kill();
    _moving = _needs->tweens.Scale(Owner(), Vec3(_scale), 0.25).From(Vec3(0.3f)).With(Ease::OutBack);
}

void BuildingMark::Hide() {
    _moving.Kill();
    // The object stays active until the shrinking ends, or it would vanish at once.
    _moving =
        _needs->tweens.Scale(Owner(), Vec3(0.3f), 0.1).With(Ease::InSine).Then([this] { Owner().SetActive(false); });
}

void BuildingMark::Place(Vec2 onCanvas, float scale) {
    Owner().Find<Rect>()->SetAnchoredPosition(onCanvas);
    _scale = scale;
    // While a tween runs only the stored scale changes, so the two don't fight over the size.
    if (!_moving.IsPlaying() && Owner().LocalScale().x != scale) Owner().SetLocalScale(Vec3(scale));
}

void BuildingMark::TakeTouches(bool on) {
    Owner().Find<Panel>()->_takesTouches = on;
    Owner().Find<Button>()->SetEnabled(on);
}

Signal<>& BuildingMark::Tapped() const { return Owner().Find<Button>()->Clicked; }
