#include "ui/elements/SpammedTip.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/base/BaseUI.h"
#include "ui/elements/CoversPark.h"

static const ContentKind<SpammedTip> spammedTipKind;

void SpammedTip::Show(std::function<Vec2(float width)> getAnchorPos, std::string label, TipDirection tipDirection) {
    static constexpr float Margin = 32; // units beside the text
    _label->SetText(std::move(label));
    _rect->SetWidth(_label->PreferredWidth() + 2 * Margin);
    _cg->_alpha = 0;
    StartRoutine("tip", Fly(std::move(getAnchorPos), tipDirection));
}

float SpammedTip::Rise() const { return _flightHeight + _rect->Low().y + _rect->Size().y; }

// Its flight ends with the screen on which it is: nothing may be left when that comes back.
void SpammedTip::Disable() { _cg->_alpha = 0; }

Vec2 SpammedTip::OffButtons(Vec2 place, TipDirection direction) const {
    const Vec2 low = place + GetDir(direction) * _flightHeight + _rect->Low();
    return place + Obstacles(_needs->baseUI).WayOff(low, low + _rect->Size()).value_or(Vec2(0));
}

Task<> SpammedTip::Fly(std::function<Vec2(float width)> getAnchorPos, TipDirection direction) {
    co_await Frames{2};
    if (_flightDelay > 0) co_await Seconds{_flightDelay};
    _cg->_alpha = 1;
    const Vec2 place = getAnchorPos(_rect->Size().x);
    _mainRect->SetAnchoredPosition(_keepsOffButtons ? OffButtons(place, direction) : place);
    MoveTo(_needs->tweens, *_rect, GetDir(direction) * _flightHeight, _flightDur)
        .From(GetDir(direction) * _flightFrom)
        .With(_flightEase);
    co_await FadeTo(_needs->tweens, *_cg, _fadeOutValue, _fadeOutDur)
        .With(_fadeOutEase)
        .After(std::max(_fadeOutDelay - _flightDelay, 0.f));
    ReturnToPool();
}
