#include "engine/widgets/PricesInSight.h"

#include <algorithm>
#include <limits>

#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/widgets/ChangesMeaning.h"
#include "engine/widgets/Interface.h"
#include "engine/widgets/MustBeMeant.h"
#include "engine/widgets/Rect.h"
#include "engine/world/Screen.h"
#include "engine/world/Touches.h"

static constexpr float AboutThere = 0.15f; // share of the screen's height: farther than a finger trembles
static constexpr float SamePlace = 0.03f;  // the same: farther than a price moves by itself
static constexpr double LongRest = 0.6;    // seconds from press to press, after which any price can be meant

bool PricesInSight::CanBeMeant(const TouchTarget* touched, Vec2 place) {
    const double now = _clock.UnscaledTime(), rest = RestAt(place);
    std::erase_if(_lastTaps, [&](const Tap& last) { return now - last.at >= LongRest; });
    _lastTaps.insert(_lastTaps.begin(), {place, now});

    const std::vector<Price> shown = Shown(touched);
    std::erase_if(_known, [&](const Price& price) { return !IsAmong(shown, price); });
    const bool isKnown = std::ranges::any_of(_known, [&](const Price& price) { return price.target.Get() == touched; });
    if (rest >= DoubleTap) _known = shown;
    if (isKnown || !touched || !MustBeMeant::Holds(*touched)) return true;
    return rest >= (touched->Owner().Find<MustBeMeant>()->_spends ? LongRest : DoubleTap);
}

std::vector<PricesInSight::Price> PricesInSight::Shown(const TouchTarget* touched) const {
    std::vector<Price> prices;
    for (const ShownWidget& widget : _interface.Shown()) {
        if (!widget.target || !MustBeMeant::Holds(*widget.target)) continue;
        const Vec2 place = widget.rect->MiddleOnScreen(),
                   inSight = glm::clamp(place, widget.clip.low, widget.clip.high);
        if (widget.target == touched || _interface.TouchedAt(inSight).target == widget.target)
            prices.push_back({*widget.target, place, ChangesMeaning::Now(*widget.target)});
    }
    return prices;
}

bool PricesInSight::IsAmong(const std::vector<Price>& prices, const Price& price) const {
    return std::ranges::any_of(prices, [&](const Price& each) {
        return each.target == price.target && each.meaning == price.meaning &&
               IsWithin(SamePlace, each.place, price.place);
    });
}

double PricesInSight::RestAt(Vec2 place) const {
    const auto last =
        std::ranges::find_if(_lastTaps, [&](const Tap& tap) { return IsWithin(AboutThere, tap.place, place); });
    return last == _lastTaps.end() ? std::numeric_limits<double>::infinity() : _clock.UnscaledTime() - last->at;
}

bool PricesInSight::IsWithin(float way, Vec2 from, Vec2 to) const {
    return glm::distance(from, to) < way * _screen.Size.Get().y;
}
