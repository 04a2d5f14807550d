/*
 * Enters what navigation puts on objects, ground, obstacles and walkers, in the given kinds.
 */
#include "engine/content/EngineKinds.h"
#include "engine/content/Templates.h"
#include "engine/world/navigation/Ground.h"
#include "engine/world/navigation/Walker.h"

void AddNavigationKinds(Kinds& kinds) {
    kinds.Kind<Walkable>();
    kinds.Kind<Obstacle>();
    kinds.Kind<Walker>();
}
