#include "park/buildings/buying/UpgradeCheer.h"

#include <algorithm>

#include "core/texts/DoubleConverter.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Graphic.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/elements/ProgressBarUtils.h"

static const ContentKind<UpgradeCheer> upgradeCheerKind;

void UpgradeCheer::Play(double gained) {
    for (const Ref<Object>& number : _swelling) _needs->tweens.Scale(*number, Vec3(1), 0.16).From(Vec3(1.2f));
    _needs->tweens.Kill(*_levelGlow);
    FadeTo(_needs->tweens, *_levelGlow, 0, 0.5).From(1).With(Ease::InQuad);
    ShowGain(gained);
    RunGlint();
}

void UpgradeCheer::ShowGain(double gained) {
    static constexpr double Stays = 0.7, Fades = 0.25; // seconds
    _gained += gained;
    _gainText->SetText("+" + DoubleConverter::CutEmptyDecimalPart(DoubleConverter::ToPrettyString(_gained)));
    _needs->tweens.Kill(*_gain);
    _gain->_alpha = 1;
    _needs->tweens.Scale(_gain->Owner(), Vec3(1), 0.2).From(Vec3(0.7f)).With(Ease::OutBack);
    FadeTo(_needs->tweens, *_gain, 0, Fades).After(Stays).Then([this] { _gained = 0; });
}

void UpgradeCheer::RunGlint() {
    if (_glinting.IsPlaying()) return;
    static constexpr float RoundEnds = 14; // units
    Rect& lit = *_glint->Owner().Parent()->Find<Rect>();
    lit.SetWidth(std::max(_filling->Owner().Find<Rect>()->Size().x * _filling->_fill - RoundEnds, 0.f));
    const float begin = ProgressBarUtils::GetBlinkStartX(*_glint, lit);
    _glinting = MoveTo(_needs->tweens, *_glint, Axis::X, ProgressBarUtils::GetBlinkEndX(*_glint, lit, 1), 0.45)
                    .From(begin)
                    .With(Ease::InSine);
}

void UpgradeCheer::Disable() {
    _gained = 0;
    _gain->_alpha = 0;
    _levelGlow->_tint.a = 0;
}
