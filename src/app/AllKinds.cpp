#include "app/AllKinds.h"

#include "engine/content/Templates.h"

void AddCharacterKinds(Kinds& kinds);
void AddCoreKinds(Kinds& kinds);
void AddModelKinds(Kinds& kinds);
void AddMotionKinds(Kinds& kinds);
void AddNavigationKinds(Kinds& kinds);
void AddParticleKinds(Kinds& kinds);

void AddAllKinds(Kinds& kinds) {
    AddCharacterKinds(kinds);
    AddCoreKinds(kinds);
    AddModelKinds(kinds);
    AddMotionKinds(kinds);
    AddNavigationKinds(kinds);
    AddParticleKinds(kinds);
}
