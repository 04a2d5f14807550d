#include "app/AllKinds.h"

#include "core/GameKinds.h"
#include "engine/content/EngineKinds.h"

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
