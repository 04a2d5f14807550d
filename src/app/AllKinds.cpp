#include "app/AllKinds.h"

#include "engine/content/Templates.h"

void AddBuildingWindowKinds(Kinds& kinds);
void AddCameraKinds(Kinds& kinds);
void AddCharacterKinds(Kinds& kinds);
void AddColliderKinds(Kinds& kinds);
void AddCoreKinds(Kinds& kinds);
void AddDialogueKinds(Kinds& kinds);
void AddInterfaceKinds(Kinds& kinds);
void AddLoadingKinds(Kinds& kinds);
void AddMainScreenKinds(Kinds& kinds);
void AddModelKinds(Kinds& kinds);
void AddMonetisationKinds(Kinds& kinds);
void AddMotionKinds(Kinds& kinds);
void AddNavigationKinds(Kinds& kinds);
void AddParkKinds(Kinds& kinds);
void AddParticleKinds(Kinds& kinds);
void AddRewardKinds(Kinds& kinds);
void AddSettingsKinds(Kinds& kinds);
void AddSpeechKinds(Kinds& kinds);
void AddProgressionKinds(Kinds& kinds);
void AddStartKinds(Kinds& kinds);
void AddStationKinds(Kinds& kinds);
void AddUpgradeKinds(Kinds& kinds);
void AddViewKinds(Kinds& kinds);
void AddWidgetKinds(Kinds& kinds);

void AddVisibleKinds(Kinds& kinds) {
    AddCameraKinds(kinds);
    AddModelKinds(kinds);
    AddMotionKinds(kinds);
    AddParticleKinds(kinds);
    AddWidgetKinds(kinds);
}

void AddAllKinds(Kinds& kinds) {
    AddVisibleKinds(kinds);
    AddBuildingWindowKinds(kinds);
    AddCharacterKinds(kinds);
    AddColliderKinds(kinds);
    AddCoreKinds(kinds);
    AddDialogueKinds(kinds);
    AddInterfaceKinds(kinds);
    AddLoadingKinds(kinds);
    AddMainScreenKinds(kinds);
    AddMonetisationKinds(kinds);
    AddNavigationKinds(kinds);
    AddParkKinds(kinds);
    AddRewardKinds(kinds);
    AddSettingsKinds(kinds);
    AddSpeechKinds(kinds);
    AddProgressionKinds(kinds);
    AddStartKinds(kinds);
    AddStationKinds(kinds);
    AddUpgradeKinds(kinds);
    AddViewKinds(kinds);
}
