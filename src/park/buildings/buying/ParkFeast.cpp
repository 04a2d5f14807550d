/*
 * Defines the static ContentKind object for ParkFeast, a component that only holds two templates.
 */
#include "park/buildings/buying/ParkFeast.h"

#include "core/pool/PooledParticleSystem.h"
#include "engine/content/ContentKind.h"

static const ContentKind<ParkFeast> parkFeastKind;
