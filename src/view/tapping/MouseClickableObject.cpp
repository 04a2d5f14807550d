#include "view/tapping/MouseClickableObject.h"

#include "engine/scene/Object.h"

bool MouseClickableObject::IsIgnored() const { return _ignoreInactiveObject && !Owner().IsActive(); }

void MouseClickableObject::OnPointerDown() {
    if (!IsIgnored()) PointerDowned.Raise();
}

void MouseClickableObject::OnPointerUp() {
    if (!IsIgnored()) EventPointerUp.Raise();
}
