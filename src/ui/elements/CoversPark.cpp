#include "ui/elements/CoversPark.h"

#include <algorithm>
#include <vector>

#include "engine/content/ContentKind.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Rect.h"
#include "ui/base/BaseUI.h"

static const ContentKind<CoversPark> coversParkKind;

namespace {

struct Box {
    Vec2 low, high;
    Box At(Vec2 place) const { return {place, place + high - low}; }
    bool Meets(const Box& o) const {
        static constexpr float Touch = 0.1f; // units: those side by side don't meet
        return low.x < o.high.x - Touch && high.x > o.low.x + Touch && low.y < o.high.y - Touch &&
               high.y > o.low.y + Touch;
    }
};

Box BoxOf(const CoversPark& cover, const BaseUI& ui) {
    static constexpr float Gap = 12; // units
    const auto corners = cover.Owner().Find<Rect>()->Corners();
    return {ui.GetUIPositionCentred(Vec3(corners[0], 0)) - Gap, ui.GetUIPositionCentred(Vec3(corners[2], 0)) + Gap};
}

} // namespace

Vec2 CoversPark::WayOff(const BaseUI& ui, Vec2 low, Vec2 high, const Object* own) {
    static constexpr float Farthest = 330; // units
    const Box box{low, high};
    std::vector<Box> covered;
    for (const CoversPark* cover : ui.In().All<CoversPark>())
        if (&cover->Owner() != own) covered.push_back(BoxOf(*cover, ui));
    if (std::ranges::none_of(covered, [&](const Box& other) { return box.Meets(other); })) return Vec2(0);

    const auto isFree = [&](const Box& at) {
        return std::ranges::none_of(covered, [&](const Box& other) { return at.Meets(other); });
    };

    // The nearest free place touches something on each axis on which it isn't where it was.
    std::vector<float> columns{low.x}, rows{low.y};
    for (const Box& other : covered) {
        columns.insert(columns.end(), {other.low.x - (high.x - low.x), other.high.x});
        rows.insert(rows.end(), {other.low.y - (high.y - low.y), other.high.y});
    }
    const Vec2 edge = ui.ScaledRectSize() * 0.5f;
    Vec2 nearest(Farthest, 0);
    for (const float x : columns)
        for (const float y : rows) {
            const Box at = box.At({x, y});
            const bool isOnScreen =
                glm::all(glm::greaterThanEqual(at.low, -edge)) && glm::all(glm::lessThanEqual(at.high, edge));
            if (isOnScreen && glm::length(at.low - low) < glm::length(nearest) && isFree(at)) nearest = at.low - low;
        }
    return nearest == Vec2(Farthest, 0) ? Vec2(0) : nearest;
}
