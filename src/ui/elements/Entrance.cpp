/*
 * Enable starts the pop from an offset and a scale, and Disable stops it and restores both.
 */
#include "ui/elements/Entrance.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/WidgetMotion.h"

static const ContentKind<Entrance> entranceKind;

void Entrance::Enable() {
    Rect& rect = *Owner().Find<Rect>();
    _home = rect.AnchoredPosition();
    const auto pop = [&](const Tween& tween) { tween.With(Ease::OutBack).After(_delay).Unscaled().On(*this); };
    if (_offset != Vec2(0)) pop(MoveTo(_needs->tweens, rect, _home, _duration).From(_home + _offset));
    pop(_needs->tweens.Scale(Owner(), Vec3(1), _duration).From(Vec3(_from)));
}

void Entrance::Disable() {
    _needs->tweens.Kill(*this);
    // The next Enable reads its home from the rect, so a move cut short must not leave it halfway.
    if (_offset != Vec2(0)) Owner().Find<Rect>()->SetAnchoredPosition(_home);
    Owner().SetLocalScale(Vec3(1));
}
