#include "view/tapping/MouseClickableRaycaster.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/Screen.h"
#include "engine/world/camera/Camera.h"
#include "engine/world/models/ModelBounds.h"
#include "engine/world/physics/Collider.h"
#include "view/input/UIClickableZone.h"
#include "view/tapping/MouseClickableObject.h"

static const ContentKind<MouseClickableRaycaster> mouseClickableRaycasterKind;

static constexpr float LongestTap = 0.05f; // share of the screen's height that the finger may travel
static constexpr int BehindTheInterface = 100;

// What a tap on it means. A part of a building may have a collider of its own, such as an awning: it answers for the
// building while that can be tapped.
static Object& WholeOf(const Collisions::Hit& hit) {
    Object& touched = hit.collider->Owner();
    if (touched.Find<IMouseClickable>()) return touched;
    const auto* whole = touched.FindAbove<MouseClickableObject>();
    return whole && whole->_collider && whole->_collider->IsActive() ? whole->Owner() : touched;
}

static IMouseClickable* ClickableOf(const Collisions::Hit& hit) { return WholeOf(hit).Find<IMouseClickable>(); }

void MouseClickableRaycaster::Construct(Sights& sights) { sights.Add(In().life.Token(), BehindTheInterface, *this); }

static RaycastPriority PriorityOf(const Collisions::Hit& hit) {
    const IMouseClickable* clickable = ClickableOf(hit);
    if (!clickable) return RaycastPriority::Default;
    const bool isPart = &WholeOf(hit) != &hit.collider->Owner(); // who stands below an awning comes first
    return isPart ? std::min(clickable->Priority(), RaycastPriority::Upgrade) : clickable->Priority();
}

// People have colliders wider than they are, as fingers need them: who taps beside them may well mean what else is
// there. The box round a building is mostly air, but between its parts a finger means it, too.
MouseClickableRaycaster::Nearness MouseClickableRaycaster::NearnessOf(const Collisions::Hit& hit,
                                                                      const Ray& ray) const {
    static constexpr float HalfPerson = 0.45f, Gap = 2, Step = 0.5f, Corner = 45; // metres and degrees
    const Object& thing = hit.collider->Owner();
    const Quat turn = _camera->Owner().Rotation();
    if (PriorityOf(hit) == RaycastPriority::Employee) {
        const float aside = glm::dot(hit.place - thing.Position(), turn * Vec3(1, 0, 0));
        return {std::abs(aside) < HalfPerson ? 0 : Never, hit.distance};
    }
    if (PriorityOf(hit) == RaycastPriority::Ground) { // a zone's sign: the box round two lots holds others between them
        const float distance = DistanceTo(*thing.Parent(), ray);
        return {distance < Never ? 0 : Never, distance};
    }
    if (BoundsOf(thing).Half() == Vec3(0)) return {0, hit.distance}; // a part of another, without a model of its own
    const float distance = DistanceTo(thing, ray);
    if (distance < Never || PriorityOf(hit) != RaycastPriority::Upgrade) return {0, distance};
    for (float beside = Step; beside <= Gap; beside += Step)
        for (float angle = 0; angle < 360; angle += Corner) {
            const Vec3 from = ray.from + turn * Turned({0, 0, angle}) * Vec3(beside, 0, 0);
            if (const float there = DistanceTo(thing, {from, ray.direction}); there < Never) return {beside, there};
        }
    return {};
}

// Of what is under the finger the highest priority wins, and of several the one that is seen there: the box of another
// may stand in front of it.
std::optional<Collisions::Hit> MouseClickableRaycaster::Choose(Vec2 place) const {
    std::vector<Collisions::Hit> hits = Cast(place);
    std::erase_if(hits, [](const Collisions::Hit& hit) { return PriorityOf(hit) == RaycastPriority::Default; });
    std::ranges::sort(hits, std::greater(), PriorityOf);
    std::optional<Collisions::Hit> best;
    Nearness nearest;
    for (const Collisions::Hit& hit : hits) {
        if (nearest.missedBy < Never && PriorityOf(hit) < PriorityOf(*best)) break;
        const Nearness nearness = NearnessOf(hit, _camera->ScreenToRay(place));
        if (nearness >= nearest) continue;
        best = hit;
        nearest = nearness;
    }
    return best;
}

std::vector<Collisions::Hit> MouseClickableRaycaster::Cast(Vec2 place) const {
    return _needs->collisions.Cast(_camera->ScreenToRay(place), _layerMask);
}

const Collisions::Hit* MouseClickableRaycaster::FindClicked(const std::vector<Collisions::Hit>& hits) const {
    const auto found = std::find_if(hits.begin(), hits.end(),
                                    [&](const Collisions::Hit& hit) { return ClickableOf(hit) == _clickedObject; });
    return found == hits.end() ? nullptr : &*found;
}

Vec2 MouseClickableRaycaster::PlaceOf(const MouseClickableObject& thing) const {
    return _camera->WorldToScreen(thing._collider->Owner().ToWorld(thing._collider->_centre));
}

void MouseClickableRaycaster::Follow(const UIClickableZone& zone, Subscriptions& until) {
    until.Add(zone.EventPointerDown.Subscribe(
        [this](const PointerEvent& event) { CastDown(event.position, event.pressed); }));
    until.Add(zone.EventPointerMoved.Subscribe([this](const PointerEvent& event) { CastMove(event.position); }));
    until.Add(zone.EventPointerUp.Subscribe([this](const PointerEvent& event) {
        if (event.isPinch) ResetCast();
        CastUp(event.position);
    }));
}

void MouseClickableRaycaster::CastDown(Vec2 pointer, const std::shared_ptr<PressedInPark>& before) {
    _clickedObject = nullptr;
    _accumulatedMovementDelta = 0;
    _lastMovementPosition = pointer;
    if (!before) return;
    const auto chosen = ChooseAfter(*before, pointer);
    if (!chosen) return;
    *before = {*chosen->collider, chosen->collider->Owner().Position()};
    _clickedOwner = chosen->collider->Owner();
    _clickedObject = ClickableOf(*chosen);
    _clickedObject->OnPointerDown();
}

// Quick taps stay with somebody for as long as they touch him at all: he walks, and the finger trembles.
std::optional<Collisions::Hit> MouseClickableRaycaster::ChooseAfter(const PressedInPark& before, Vec2 place) const {
    const auto chosen = Choose(place);
    for (const Collisions::Hit& hit : Cast(place))
        if (hit.collider == before.thing.Get() && (!chosen || PriorityOf(hit) > PriorityOf(*chosen))) return hit;
    return chosen && IsMeant(*chosen, before) ? chosen : std::nullopt;
}

// Who hits something beside what quick taps have pressed means that, and so does who hits somebody else where one has
// walked on. What lay behind was never meant, such as the building behind a jar that was emptied.
bool MouseClickableRaycaster::IsMeant(const Collisions::Hit& hit, const PressedInPark& before) const {
    const Component* thing = before.thing.Get();
    if (!before.place || hit.collider == thing) return true;
    if (thing && thing->IsActive() && thing->Owner().Position() == *before.place) return true;
    const auto* clicked = thing ? thing->Owner().Find<IMouseClickable>() : nullptr;
    return clicked && PriorityOf(hit) >= std::max(clicked->Priority(), RaycastPriority::Employee);
}

bool MouseClickableRaycaster::CastMove(Vec2 pointer) {
    _accumulatedMovementDelta += glm::distance(pointer, std::exchange(_lastMovementPosition, pointer));
    if (!_clickedObject || !_clickedOwner) return false;
    const auto hits = Cast(pointer);
    const Collisions::Hit* hit = FindClicked(hits);
    return hit && _clickedObject->OnPointerMove(hit->place);
}

bool MouseClickableRaycaster::CastUp(Vec2 pointer) {
    if (!_clickedObject || !_clickedOwner) return false;
    if (_accumulatedMovementDelta / _needs->screen.Size.Get().y > LongestTap) return false;
    const auto hits = Cast(pointer);
    if (hits.empty()) return false;
    if (FindClicked(hits)) _clickedObject->OnPointerUp();
    return true;
}

std::vector<Sight> MouseClickableRaycaster::Look() const {
    std::vector<Sight> sights;
    if (!_camera || !_camera->IsActive()) return sights;
    for (const MouseClickableObject* thing : In().All<MouseClickableObject>()) {
        if (thing->Priority() == RaycastPriority::Default || !thing->_collider || !thing->_collider->IsActive())
            continue;
        const Vec2 place = PlaceOf(*thing);
        const Vec2 size = _needs->screen.Size.Get();
        if (place.x < 0 || place.y < 0 || place.x > size.x || place.y > size.y) continue;
        sights.push_back({Sight::Kind::Thing, &thing->Owner(), place, {}});
    }
    return sights;
}

const Object* MouseClickableRaycaster::TouchedAt(Vec2 place) const {
    if (!_camera || !_camera->IsActive()) return nullptr;
    const auto chosen = Choose(place);
    return chosen ? &WholeOf(*chosen) : nullptr;
}
