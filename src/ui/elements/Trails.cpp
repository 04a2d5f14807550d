/*
 * Notes in each step where the followed widgets are, and draws one fading box from the newest to
 * the oldest place of each. Wake gives every widget its queue, and both lists share their indices,
 * so _behind must not grow later.
 */
#include "ui/elements/Trails.h"

#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/drawing/Sheet.h"

static const ContentKind<Trails> trailsKind;

void Trails::Update() {
    const auto most = static_cast<std::size_t>(_length * Clock::StepsPerSecond);
    for (std::size_t i = 0; i < _behind.size(); ++i) {
        Way& way = _ways[i];
        if (!_behind[i]->Owner().IsActive()) {
            // Otherwise a streak would reach from where it vanished to where it appears again.
            way.clear();
            continue;
        }
        way.push_front(SwitchToRectTransform(_behind[i]->MiddleOnScreen(), Owner()));
        if (way.size() > most) way.pop_back();
    }
}

void Trails::Disable() {
    for (Way& way : _ways) way.clear();
}

// The way is taken for straight: it is short.
void Trails::Draw(Sheet& sheet) const {
    for (const Way& way : _ways) {
        if (way.size() < 2) continue;
        const Vec2 flown = way.front() - way.back();
        const float length = glm::length(flown);
        if (length < 1) continue;
        // Flight straight up gives 0 degrees, flight to the right -90.
        const float turn = glm::degrees(std::atan2(-flown.x, flown.y)); // from straight up
        sheet.Box((way.front() + way.back()) * 0.5f, {_width, length}, {_tint, Color(Vec3(_tint), 0)},
                  {.radius = Vec2(_width / 2), .turn = turn});
    }
}
