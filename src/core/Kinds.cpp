/*
 * Adds the pool and the components around it to the kinds that content can name.
 */
#include "core/GameKinds.h"
#include "core/pool/DespawnAfterPlay.h"
#include "core/pool/MPool.h"
#include "core/pool/PooledParticleSystem.h"

void AddCoreKinds(Kinds& kinds) {
    kinds.Kind<MPool>();
    kinds.Kind<PooledBehaviour>();
    kinds.Kind<PooledParticleSystem>();
    kinds.Kind<DespawnAfterPlay>();
}
