/*
 * Enters the particle system in the given kinds.
 */
#include "engine/content/EngineKinds.h"
#include "engine/content/Templates.h"
#include "engine/world/particles/ParticleSystem.h"

void AddParticleKinds(Kinds& kinds) { kinds.Kind<ParticleSystem>(); }
