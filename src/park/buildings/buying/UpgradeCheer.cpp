/*
 * Animates the answer to a purchase. Play swells the numbers and the bar, flashes the lights,
 * shows the gain and runs a glint; PopStarTag cuts the gain short and brings out the star's tag.
 * Apart from the glint, each animation first kills the one on its target, so quick repeats restart
 * it instead of piling up. _gained joins those repeats into one sum until the text has faded.
 */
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
    for (const Ref<Object>& thing : _swelling) Pop(*thing, Vec3(1.3f));
    Pop(*_bar, {1, 1.3f, 1});
    for (const Ref<Graphic>& light : _lights) {
        _needs->tweens.Kill(*light);
        FadeTo(_needs->tweens, *light, 0, 0.5).From(1).With(Ease::InQuad);
    }
    ShowGain(gained);
    RunGlint();
}

void UpgradeCheer::Pop(Object& thing, Vec3 from) const {
    _needs->tweens.Kill(thing);
    _needs->tweens.Scale(thing, Vec3(1), 0.36).From(from).With(Ease::InOutSine);
}

// It jumps out of the number that has grown. What follows at once adds to it, and only makes it swell.
void UpgradeCheer::ShowGain(double gained) {
    static constexpr double Stays = 0.7, Fades = 0.25; // seconds
    // A gain of 5 jumps out from 0.3 of its size; another 3 before it has faded makes the sum 8
    // and swells from 1.2.
    const float from = _gained > 0 ? 1.2f : 0.3f;
    _gained += gained;
    _gainText->SetText("+" + DoubleConverter::CutEmptyDecimalPart(DoubleConverter::ToPrettyString(_gained)));
    // Also stops the earlier fade, whose end would set _gained to 0 in the middle of the new sum.
    _needs->tweens.Kill(*_gain);
    _gain->_alpha = 1;
    _needs->tweens.Kill(_gain->Owner());
    _needs->tweens.Scale(_gain->Owner(), Vec3(1), 0.3).From(Vec3(from)).With(Ease::OutBack);
    FadeTo(_needs->tweens, *_gain, 0, Fades).After(Stays).Then([this] { _gained = 0; });
}

// The star that rises is alone at first. As it flies off, the player has eyes for what it brings: that jumps at him.
void UpgradeCheer::PopStarTag() {
    static constexpr double Jumps = 1.1; // seconds
    static constexpr float Large = 1.3f;
    Tweens& tweens = _needs->tweens;
    tweens.Kill(*_gain);
    FadeTo(tweens, *_gain, 0, 0.08).Then([this] { _gained = 0; });
    tweens.Kill(*_starTag);
    _starTag->SetLocalScale(Vec3(0));
    tweens.Scale(*_starTag, Vec3(Large), 0.35).With({Ease::OutBack, 3}).After(Jumps);
}

void UpgradeCheer::RunGlint() {
    // A glint under way is left to finish; with the button held down it would otherwise start over
    // at each level and hardly get across.
    if (_glinting.IsPlaying()) return;
    static constexpr float RoundEnds = 14; // units
    Rect& lit = *_glint->Owner().Parent()->Find<Rect>();
    // The filled width less 14, but not below 0: a bar of 200 units gives 86 when half full and 0
    // at 0.05. It is set before the start and end are asked for, since both depend on it.
    lit.SetWidth(std::max(_filling->Owner().Find<Rect>()->Size().x * _filling->_fill - RoundEnds, 0.f));
    const float begin = ProgressBarUtils::GetBlinkStartX(*_glint, lit);
    _glinting = MoveTo(_needs->tweens, *_glint, Axis::X, ProgressBarUtils::GetBlinkEndX(*_glint, lit, 1), 0.45)
                    .From(begin)
                    .With(Ease::InSine);
}

void UpgradeCheer::Disable() {
    // Forgets the sum, so that the next gain begins afresh.
    _gained = 0;
    _gain->_alpha = 0;
    for (const Ref<Graphic>& light : _lights) light->_tint.a = 0;
}
