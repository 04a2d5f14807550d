/*
 * Turns a press and a release into a signal each, unless the object is inactive and set to ignore
 * touches while it is.
 */
#include "view/tapping/MouseClickableObject.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/physics/Collider.h"

static const ContentKind<MouseClickableObject> mouseClickableObjectKind;

bool MouseClickableObject::IsIgnored() const { return _ignoreInactiveObject && !Owner().IsActive(); }

void MouseClickableObject::OnPointerDown() {
    if (!IsIgnored()) PointerDowned.Raise();
}

void MouseClickableObject::OnPointerUp() {
    if (!IsIgnored()) EventPointerUp.Raise();
}
