#include "view/tapping/MouseClickableRaycaster.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/Screen.h"
#include "engine/world/camera/Camera.h"
#include "engine/world/models/ModelBounds.h"
#include "engine/world/physics/Collider.h"
#include "view/tapping/MouseClickableObject.h"

static const ContentKind<MouseClickableRaycaster> mouseClickableRaycasterKind;

static constexpr float LongestTap = 0.05f; // share of the screen's height that the finger may travel
static constexpr int BehindTheInterface = 100;

static IMouseClickable* ClickableOf(const Collisions::Hit& hit) {
    return hit.collider->Owner().Find<IMouseClickable>();
}

void MouseClickableRaycaster::Construct(Sights& sights) { sights.Add(In().life.Token(), BehindTheInterface, *this); }

// The highest priority wins, and of several the one that is seen there: the box of another may stand in front of it.
const Collisions::Hit* MouseClickableRaycaster::Choose(const std::vector<Collisions::Hit>& hits, Vec2 place) const {
    const Collisions::Hit* best = nullptr;
    RaycastPriority highest = RaycastPriority::Default;
    const auto distance = [ray = _camera->ScreenToRay(place)](const Collisions::Hit& hit) {
        const Object& thing = hit.collider->Owner();
        const bool isPartOfAnother = BoundsOf(thing).Half() == Vec3(0); // without a model of its own
        return isPartOfAnother ? hit.distance : DistanceTo(thing, ray);
    };
    for (const Collisions::Hit& hit : hits) {
        const IMouseClickable* clickable = ClickableOf(hit);
        const RaycastPriority priority = clickable ? clickable->Priority() : RaycastPriority::Default;
        if (priority == RaycastPriority::Default || priority < highest) continue;
        if (priority == highest && distance(hit) >= distance(*best)) continue;
        highest = priority;
        best = &hit;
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

void MouseClickableRaycaster::CastDown(Vec2 pointer) {
    _clickedObject = nullptr;
    _accumulatedMovementDelta = 0;
    _lastMovementPosition = pointer;
    const auto hits = Cast(pointer);
    const Collisions::Hit* chosen = Choose(hits, pointer);
    if (!chosen) return;
    _clickedOwner = chosen->collider->Owner();
    _clickedObject = ClickableOf(*chosen);
    _clickedObject->OnPointerDown();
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
    const auto hits = Cast(place);
    const Collisions::Hit* chosen = Choose(hits, place);
    return chosen ? &chosen->collider->Owner() : nullptr;
}
