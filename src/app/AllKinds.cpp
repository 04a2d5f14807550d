#include "app/AllKinds.h"

#include "engine/content/Templates.h"

void AddCameraKinds(Kinds& kinds);
void AddCharacterKinds(Kinds& kinds);
void AddColliderKinds(Kinds& kinds);
void AddCoreKinds(Kinds& kinds);
void AddInterfaceKinds(Kinds& kinds);
void AddMainScreenKinds(Kinds& kinds);
void AddModelKinds(Kinds& kinds);
void AddMotionKinds(Kinds& kinds);
void AddNavigationKinds(Kinds& kinds);
void AddParkKinds(Kinds& kinds);
void AddParticleKinds(Kinds& kinds);
void AddRewardKinds(Kinds& kinds);
void AddStationKinds(Kinds& kinds);
void AddViewKinds(Kinds& kinds);
void AddWidgetKinds(Kinds& kinds);

void AddVisibleKinds(Kinds& kinds) {
    AddModelKinds(kinds);
    AddMotionKinds(kinds);
    AddParticleKinds(kinds);
    AddWidgetKinds(kinds);
}

void AddAllKinds(Kinds& kinds) {
    AddVisibleKinds(kinds);
    AddCameraKinds(kinds);
    AddCharacterKinds(kinds);
    AddColliderKinds(kinds);
    AddCoreKinds(kinds);
    AddInterfaceKinds(kinds);
    AddMainScreenKinds(kinds);
    AddNavigationKinds(kinds);
    AddParkKinds(kinds);
    AddRewardKinds(kinds);
    AddStationKinds(kinds);
    AddViewKinds(kinds);
}
