/*
 * Shows a short text that floats and fades, then goes back to its pool. Show fits the body to the
 * text and hides it; the routine Fly places it, moves it and returns it.
 */
#include "ui/base/SpammedTip.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetMotion.h"

static const ContentKind<SpammedTip> spammedTipKind;

void SpammedTip::Show(std::function<Vec2(Vec2 size)> getAnchorPos, std::string label, TipDirection tipDirection) {
    static constexpr Vec2 Around(64, 46); // units
    _label->SetText(std::move(label));
    _rect->SetSize(_label->PreferredSize() + Around);
    _cg->_alpha = 0;
    StartRoutine("tip", Fly(std::move(getAnchorPos), tipDirection));
}

void SpammedTip::PutAwayAll(const Scene& scene) {
    // Walks a copy, as going back to the pool may change the scene's list.
    for (SpammedTip* shown : std::vector(scene.All<SpammedTip>())) shown->ReturnToPool();
}

// Its flight ends with the screen on which it is: nothing may be left when that comes back.
void SpammedTip::Disable() { _cg->_alpha = 0; }

Task<> SpammedTip::Fly(std::function<Vec2(Vec2 size)> getAnchorPos, TipDirection direction) {
    co_await Frames{2};
    if (_flightDelay > 0) co_await Seconds{_flightDelay};
    _cg->_alpha = 1;
    // Asked for only after the waiting, with the size that Show has set.
    _mainRect->SetAnchoredPosition(getAnchorPos(_rect->Size()));
    // Not awaited, so it floats while the fade below runs; the end of the fade ends the tip.
    MoveTo(_needs->tweens, *_rect, GetDir(direction) * _flightHeight, _flightDur).From(Vec2(0)).With(_flightEase);
    co_await FadeTo(_needs->tweens, *_cg, _fadeOutValue, _fadeOutDur)
        .With(_fadeOutEase)
        .After(std::max(_fadeOutDelay - _flightDelay, 0.f));
    ReturnToPool();
}
