/*
 * Finds the particle system once at the start, then polls it each update and returns the object to
 * its pool when it is no longer alive.
 */
#include "core/pool/DespawnAfterPlay.h"

#include "core/pool/PooledBehaviour.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/particles/ParticleSystem.h"

static const ContentKind<DespawnAfterPlay> despawnAfterPlayKind;

void DespawnAfterPlay::Start() { ps = Owner().Find<ParticleSystem>(); }

void DespawnAfterPlay::Update() {
    if (!ps || ps->IsAlive()) return;
    if (auto* pooled = Owner().Find<PooledBehaviour>()) pooled->ReturnToPool();
}
