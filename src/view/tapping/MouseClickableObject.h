#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/world/physics/Collider.h"
#include "view/tapping/IMouseClickable.h"

// Lets an object of the world be tapped: its collider is what the finger hits.
class MouseClickableObject : public Component, public IMouseClickable {
public:
    using ListedAs = MouseClickableObject;

    bool _ignoreInactiveObject = false; // while the object is inactive, touches count for nothing
    RaycastPriority _priority = RaycastPriority::Default;
    Collider* _collider = nullptr;

    Signal<> PointerDowned;

    void SwitchColliderTo(bool active) { _collider->SetEnabled(active); }

    void OnPointerDown() override;
    void OnPointerUp() override;
    bool OnPointerMove(Vec3) override { return false; }
    RaycastPriority Priority() const override { return _priority; }

private:
    bool IsIgnored() const;
};
BOOST_DESCRIBE_STRUCT(MouseClickableObject, (), (_ignoreInactiveObject, _priority, _collider))
