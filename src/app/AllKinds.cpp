#include "app/AllKinds.h"

#include "engine/content/Templates.h"

void AddCharacterKinds(Kinds& kinds);
void AddCoreKinds(Kinds& kinds);
void AddNavigationKinds(Kinds& kinds);

void AddAllKinds(Kinds& kinds) {
    AddCharacterKinds(kinds);
    AddCoreKinds(kinds);
    AddNavigationKinds(kinds);
}
