#pragma once
#include <boost/describe.hpp>
#include <limits>
#include <optional>

#include "core/script/Sights.h"
#include "engine/reactive/Subscription.h"
#include "engine/widgets/WidgetTouches.h"
#include "engine/world/physics/Collisions.h"

class IMouseClickable;
class MouseClickableObject;
class Screen;
class UIClickableZone;

// A raycast from the finger into the park: hands a press, its moves and its release to the thing below. Who moves the
// finger too far drags the park and taps nothing.
class MouseClickableRaycaster : public Component, public SightLayer {
public:
    Ref<Camera> _camera;
    int _layerMask = Collisions::AllLayers;

    void Construct(Sights& sights);
    static constexpr auto Inject = &MouseClickableRaycaster::Construct;

    void Follow(const UIClickableZone& zone, Subscriptions& until); // where nobody else needs its touches

    // Places are pixels from the lower left corner of the screen.
    void CastDown(Vec2 pointer, const std::shared_ptr<PressedInPark>& before); // none: it can't press anything
    bool CastMove(Vec2 pointer); // true while the pressed thing follows the finger
    bool CastUp(Vec2 pointer);   // false: the release is the park's own
    void ResetCast() { _clickedObject = nullptr; }

    std::vector<Sight> Look() const override;
    const Object* TouchedAt(Vec2 place) const override;

private:
    std::vector<Collisions::Hit> Cast(Vec2 place) const;
    static constexpr float Never = std::numeric_limits<float>::infinity();
    struct Nearness { // metres
        float missedBy = Never, distance = Never;
        auto operator<=>(const Nearness&) const = default;
    };
    Nearness NearnessOf(const Collisions::Hit& hit, const Ray& ray) const;
    std::optional<Collisions::Hit> Choose(Vec2 place) const;
    std::optional<Collisions::Hit> ChooseAfter(const PressedInPark& before, Vec2 place) const;
    bool IsMeant(const Collisions::Hit& hit, const PressedInPark& before) const;
    const Collisions::Hit* FindClicked(const std::vector<Collisions::Hit>& hits) const;
    Vec2 PlaceOf(const MouseClickableObject& thing) const; // on the screen

    friend Container;
    struct Needs {
        Collisions& collisions;
        const Screen& screen;
    };
    Given<Needs> _needs;
    IMouseClickable* _clickedObject = nullptr; // lives as long as its owner
    Ref<Object> _clickedOwner;
    float _accumulatedMovementDelta = 0; // pixels since the press
    Vec2 _lastMovementPosition{0};
};
BOOST_DESCRIBE_STRUCT(MouseClickableRaycaster, (), (_camera, _layerMask))
