#include "app/AllKinds.h"

#include "engine/content/Templates.h"

void AddCoreKinds(Kinds& kinds);
void AddInterfaceKinds(Kinds& kinds);
void AddWidgetKinds(Kinds& kinds);
void AddMotionKinds(Kinds& kinds);

void AddAllKinds(Kinds& kinds) {
    AddMotionKinds(kinds);
    AddWidgetKinds(kinds);
    AddInterfaceKinds(kinds);
    AddCoreKinds(kinds);
}
