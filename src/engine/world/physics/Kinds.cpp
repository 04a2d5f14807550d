/*
 * Registers the box, sphere and capsule colliders with the kinds it is given.
 */
#include "engine/content/EngineKinds.h"
#include "engine/content/Templates.h"
#include "engine/world/physics/Collider.h"

void AddColliderKinds(Kinds& kinds) {
    kinds.Kind<BoxCollider>();
    kinds.Kind<SphereCollider>();
    kinds.Kind<CapsuleCollider>();
}
