#include "app/AllKinds.h"

#include "engine/content/Templates.h"

void AddCoreKinds(Kinds& kinds);
void AddModelKinds(Kinds& kinds);
void AddMotionKinds(Kinds& kinds);
void AddParticleKinds(Kinds& kinds);

void AddAllKinds(Kinds& kinds) {
    AddCoreKinds(kinds);
    AddModelKinds(kinds);
    AddMotionKinds(kinds);
    AddParticleKinds(kinds);
}
