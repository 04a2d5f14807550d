#include "ui/elements/CoversPark.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Rect.h"
#include "engine/world/camera/Camera.h"
#include "ui/base/BaseUI.h"
#include "ui/elements/ParkName.h"

static const ContentKind<CoversPark> coversParkKind;

static constexpr float Gap = 12; // units between neighbours

namespace {

struct Box {
    Vec2 low, high;
    Box At(Vec2 place) const { return {place, place + high - low}; }
    bool Meets(const Box& o) const {
        static constexpr float Touch = 0.1f; // units: those side by side don't meet
        return low.x < o.high.x - Touch && high.x > o.low.x + Touch && low.y < o.high.y - Touch &&
               high.y > o.low.y + Touch;
    }
    bool IsFree(const std::vector<Box>& taken) const {
        return std::ranges::none_of(taken, [this](const Box& other) { return Meets(other); });
    }
};

} // namespace

static bool IsPartOf(const Object& object, const Object* whole) {
    for (const Object* o = &object; o && whole; o = o->Parent())
        if (o == whole) return true;
    return false;
}

Obstacles::Obstacles(const BaseUI& ui, const Object* own) : _edge(ui.ScaledRectSize() * 0.5f) {
    const auto* self = own ? own->Find<CoversPark>() : nullptr;
    if (self) {
        _rank = self->_rank;
        _withoutRoom = self->_withoutRoom;
    }
    bool isOlder = true;
    for (const CoversPark* cover : ui.In().All<CoversPark>()) {
        if (cover == self) isOlder = false;
        if (cover->_rank > _rank || (_rank > 0 && cover->_rank == _rank && !isOlder)) continue;
        if (IsPartOf(cover->Owner(), own)) continue;
        const auto corners = cover->Owner().Find<Rect>()->Corners();
        _all.push_back({cover->_rank, cover->_isText,
                        ui.GetUIPositionCentred(Vec3(corners[0], 0)) - Gap - Vec2(0, cover->_tail),
                        ui.GetUIPositionCentred(Vec3(corners[2], 0)) + Gap});
    }
    const auto& cameras = ui.In().All<Camera>();
    if (cameras.empty()) return;
    for (const ParkName* name : ui.In().All<ParkName>()) {
        const auto onCanvas = [&](Vec2 corner) {
            return ui.GetUIPositionCentred(*cameras.back(), name->Owner().Position() + Vec3(corner, 0));
        };
        _all.push_back({0, true, onCanvas(-name->_half) - Gap, onCanvas(name->_half) + Gap, true});
    }
}

// The nearest free place touches something on each axis on which it isn't where it was.
static std::optional<Vec2> NearestFree(const Box& box, const std::vector<Box>& taken, const Box& room) {
    static constexpr float Farthest = 330; // units
    const Vec2 size = box.high - box.low;
    std::vector<float> columns{box.low.x}, rows{box.low.y};
    for (const Box& other : taken) {
        columns.insert(columns.end(), {other.low.x - size.x, other.high.x});
        rows.insert(rows.end(), {other.low.y - size.y, other.high.y});
    }
    std::optional<Vec2> nearest;
    float nearestWay = Farthest;
    for (const float x : columns)
        for (const float y : rows) {
            const Box at = box.At({x, y});
            const float way = glm::distance(at.low, box.low);
            const bool isInRoom =
                glm::all(glm::greaterThanEqual(at.low, room.low)) && glm::all(glm::lessThanEqual(at.high, room.high));
            if (way >= nearestWay || !isInRoom || !at.IsFree(taken)) continue;
            nearest = at.low - box.low;
            nearestWay = way;
        }
    return nearest;
}

std::optional<Vec2> Obstacles::WayOff(Vec2 low, Vec2 high, float lowest) const {
    const Box box{low, high};
    const Box room{{-_edge.x, std::max(-_edge.y, lowest)}, _edge};
    const auto beside = [&](auto counts) -> std::optional<Vec2> {
        std::vector<Box> taken;
        for (const Obstacle& other : _all)
            if (counts(other)) taken.push_back({other.low, other.high});
        return box.IsFree(taken) ? Vec2(0) : NearestFree(box, taken, room);
    };
    const auto wayOffAll = beside([](const Obstacle&) { return true; });
    if (wayOffAll || _withoutRoom == WithoutRoom::StaysAway) return wayOffAll;
    const auto wayOffTexts =
        beside([this](const Obstacle& other) { return other.rank == 0 || other.rank == _rank || other.isText; });
    if (wayOffTexts || _withoutRoom == WithoutRoom::SparesTexts) return wayOffTexts;
    return beside([](const Obstacle& other) { return other.rank == 0; });
}

bool Obstacles::CanCross(Vec2 low, Vec2 high) const {
    const Box thin{low, high};
    return std::ranges::none_of(_all, [&thin](const Obstacle& other) {
        return !other.isParkName && thin.Meets({other.low, other.high});
    });
}

Vec2 Sidestep::Follow(Vec2 aside, const Clock& clock) {
    static constexpr double Quickness = 12; // of its way, in a second
    const double now = clock.UnscaledTime(), passed = now - std::exchange(_at, now);
    if (std::exchange(_isNew, false)) return _now = aside;
    return _now = glm::mix(_now, aside, static_cast<float>(std::min(passed * Quickness, 1.)));
}
