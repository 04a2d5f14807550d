#include "core/pool/MPool.h"

void AddCoreKinds(Kinds& kinds);
void AddCoreKinds(Kinds& kinds) {
    kinds.Kind<MPool>();
    kinds.Kind<PooledBehaviour>();
}
