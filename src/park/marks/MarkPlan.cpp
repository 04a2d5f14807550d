#include "park/marks/MarkPlan.h"

#include <algorithm>
#include <span>
#include <utility>

#include "engine/content/ContentKind.h"
#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Rect.h"
#include "ui/base/MUI.h"
#include "ui/elements/CoversPark.h"
#include "ui/elements/ParkName.h"
#include "view/camera/MCamera.h"

static const ServiceKind<MarkPlan> markPlanKind;

static constexpr float Margin = 8; // units around a mark; where it newly goes, there must be two

bool MarkPlan::Box::Meets(const Box& other) const {
    static constexpr float Touch = 0.1f; // units: those side by side don't meet
    return glm::all(glm::lessThan(low + Touch, other.high)) && glm::all(glm::greaterThan(high - Touch, other.low));
}

Vec2 MarkPlan::OnCanvas(Vec3 inPark) const {
    return _needs->mUI.GetUIPositionCentred(_needs->mCamera.WorldCamera(), inPark);
}

float MarkPlan::Scale(float least) const {
    static constexpr float Near = 60; // units of the canvas for one of the park
    const Camera& camera = _needs->mCamera.WorldCamera();
    if (camera.HasPerspective()) return 1; // it stands in the middle of the park
    const Vec3 middle = camera.Owner().Position(), right = camera.Owner().Rotation() * Vec3(1, 0, 0);
    return std::clamp((OnCanvas(middle + right) - OnCanvas(middle)).x / Near, least, 1.f);
}

void MarkPlan::PlaceAll() {
    _marks.clear();
    _taken.clear();
    AddWhatStays();
    for (HasMarks* owner : In().All<HasMarks>()) owner->AddTo(*this);
    _staying = _taken.size();
    const double before = std::exchange(_pictureTime, _needs->clock.UnscaledTime());
    for (PlacedMark* mark : _marks) Place(*mark, before);
}

// What is read already keeps its place: of all that is brief the new ones look for room last.
void MarkPlan::Add(PlacedMark& mark) {
    const auto turn = [this](const PlacedMark* it) {
        if (!it->isBrief) return it->rank;
        return it->placedAt == _pictureTime ? PlacedMark::Rank::Sum : PlacedMark::Rank::Word;
    };
    _marks.insert(std::ranges::upper_bound(_marks, turn(&mark), {}, turn), &mark);
}

void MarkPlan::AddWhatStays() {
    const auto keepFree = [this](const Object& covering) {
        const auto corners = covering.Find<Rect>()->Corners();
        KeepFree(_needs->mUI.GetUIPositionCentred(Vec3(corners[0], 0)),
                 _needs->mUI.GetUIPositionCentred(Vec3(corners[2], 0)));
    };
    for (const CoversPark* cover : In().All<CoversPark>()) {
        keepFree(cover->Owner());
        const Object* tail = cover->Owner().FindPath("Tail"); // a bubble's, which stands out of it
        if (tail && tail->IsActive()) keepFree(*tail);
    }
    _covering = _taken.size();
    for (const ParkName* name : In().All<ParkName>()) {
        const Vec3 middle = name->Owner().Position(), half(name->_halfSize, 0);
        KeepFree(OnCanvas(middle - half), OnCanvas(middle + half));
    }
    _named = _taken.size();
}

void MarkPlan::KeepFree(Vec2 corner, Vec2 opposite) {
    _taken.push_back({glm::min(corner, opposite), glm::max(corner, opposite)});
}

float MarkPlan::SeenPart(Vec2 low, Vec2 high) const {
    static constexpr float GoneAt = 48; // units below a cover
    float deepest = 0;
    for (const Box& cover : std::span(_taken).first(_covering)) {
        const Vec2 below = glm::min(high - cover.low, cover.high - low);
        deepest = std::max(deepest, std::min(below.x, below.y));
    }
    return std::max(1 - deepest / GoneAt, 0.f);
}

bool MarkPlan::CoversName(Vec2 low, Vec2 high) const {
    return std::ranges::any_of(std::span(_taken).subspan(_covering, _named - _covering), [&](const Box& name) {
        return name.Meets({low, high});
    });
}

void MarkPlan::Place(PlacedMark& mark, double before) {
    static constexpr double Quickness = 12; // of its way, in a second
    const bool isNew = std::exchange(mark.placedAt, _pictureTime) != before;
    if (isNew) {
        mark.room = {};
        mark.hiddenUntil = 0;
    }
    const Vec2 alone = OnCanvas(mark.of) + Vec2(0, static_cast<float>(mark.side) * mark.size.y / 2);
    const Vec2 low = alone - mark.size / 2.f, screen = _needs->mUI.ScaledRectSize() / 2.f;
    if (!Box{low, low + mark.size}.Meets({-screen, screen}))
        mark.room = Vec2(0);
    else if (_pictureTime >= mark.hiddenUntil)
        FindRoom(mark, low);

    const auto part = static_cast<float>(isNew ? 1 : std::min((_pictureTime - before) * Quickness, 1.));
    mark.aside = glm::mix(mark.aside, mark.room.value_or(mark.aside), part);
    mark.opacity = glm::mix(mark.opacity, mark.room ? 1.f : 0.f, part);
    mark.middle = alone + mark.aside;
    if (!mark.widget) return;
    mark.widget->SetAnchoredPosition(mark.middle + (mark.widget->Pivot() - 0.5f) * mark.size);
    mark.widget->Owner().Find<CanvasGroup>()->_alpha = mark.opacity;
}

void MarkPlan::FindRoom(PlacedMark& mark, Vec2 low) {
    static constexpr double HiddenFor = 1.5; // seconds
    static constexpr float Far = 450;        // units, to come out from under a button
    mark.room = RoomFor(mark, low, _taken.size(), mark.reach);
    if (!mark.room && mark.withoutRoom == PlacedMark::WithoutRoom::CoversMarks) {
        mark.room = RoomFor(mark, low, _staying, Far);
        if (mark.IsAside()) mark.room = RoomFor(mark, low, _taken.size(), Far).value_or(*mark.room);
    }
    if (mark.room)
        KeepFree(low + *mark.room, low + *mark.room + mark.size);
    else if (mark.withoutRoom == PlacedMark::WithoutRoom::Hides && !mark.isBrief)
        mark.hiddenUntil = _pictureTime + HiddenFor;
}

// A mark keeps its place as long as that is free, until there is room where it hangs when it is alone, or much nearer
// to that: so it doesn't jump to and fro while people hop and walk by. The nearest free place touches something on each
// axis on which it isn't where the mark would be at home.
std::optional<Vec2> MarkPlan::RoomFor(const PlacedMark& mark, Vec2 low, std::size_t taken, float farthest) const {
    static constexpr float MuchNearer = 40; // units
    const Vec2 screen = _needs->mUI.ScaledRectSize() / 2.f;
    const float reach = std::max(farthest, glm::length(mark.room.value_or(Vec2(0)))); // it may have come farther before
    std::vector<Box> near;
    for (const Box& other : std::span(_taken).first(taken))
        if (other.Meets({low - reach, low + mark.size + reach})) near.push_back(other);
    const auto inside = [&](Vec2 at, float margin) {
        return glm::max(glm::min(at, screen - mark.size - margin), margin - screen);
    };
    const auto isFree = [&](Vec2 at, float margin) {
        const Box wanted{at - margin, at + mark.size + margin};
        return at == inside(at, margin) &&
               std::ranges::none_of(near, [&](const Box& other) { return other.Meets(wanted); });
    };

    std::optional<Vec2> nearest;
    if (mark.room && isFree(low + *mark.room, Margin)) nearest = mark.room;
    if (nearest && mark.isBrief) return nearest;
    const Vec2 home = inside(low, 2 * Margin);
    if (nearest && glm::length(*nearest) <= glm::distance(home, low)) return nearest;
    if (isFree(home, 2 * Margin)) return home - low;

    const auto wayTo = [&](Vec2 there) { // a sum rather goes aside: below it stand those who pay, above it the name
        const Vec2 way = low + there - home;
        return glm::length(way * Vec2(1, mark.rank == PlacedMark::Rank::Sum ? 1.5f : 1));
    };
    std::vector<float> columns{home.x}, rows{home.y};
    for (const Box& other : near) {
        columns.insert(columns.end(), {other.low.x - mark.size.x - 2 * Margin, other.high.x + 2 * Margin});
        rows.insert(rows.end(), {other.low.y - mark.size.y - 2 * Margin, other.high.y + 2 * Margin});
    }
    float way = nearest ? glm::length(*nearest) - MuchNearer : farthest;
    for (const float x : columns)
        for (const float y : rows) {
            const Vec2 there = Vec2(x, y) - low;
            if (wayTo(there) >= way || !isFree({x, y}, 2 * Margin)) continue;
            nearest = there;
            way = wayTo(there);
        }
    return nearest;
}
