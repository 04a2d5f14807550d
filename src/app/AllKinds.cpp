#include "app/AllKinds.h"

#include "engine/content/Templates.h"

void AddCoreKinds(Kinds& kinds);
void AddParticleKinds(Kinds& kinds);

void AddAllKinds(Kinds& kinds) {
    AddParticleKinds(kinds);
    AddCoreKinds(kinds);
}
