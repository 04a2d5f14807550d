#pragma once
class Kinds;

// The game's components that content can name. Each folder lists its own in its Kinds.cpp.
void AddBuildingWindowKinds(Kinds& kinds);
void AddCharacterKinds(Kinds& kinds);
void AddCoreKinds(Kinds& kinds);
void AddDialogueKinds(Kinds& kinds);
void AddInterfaceKinds(Kinds& kinds);
void AddLoadingKinds(Kinds& kinds);
void AddMainScreenKinds(Kinds& kinds);
void AddMonetisationKinds(Kinds& kinds);
void AddParkKinds(Kinds& kinds);
void AddProgressionKinds(Kinds& kinds);
void AddRewardKinds(Kinds& kinds);
void AddSettingsKinds(Kinds& kinds);
void AddSpeechKinds(Kinds& kinds);
void AddStartKinds(Kinds& kinds);
void AddStationKinds(Kinds& kinds);
void AddUpgradeKinds(Kinds& kinds);
void AddViewKinds(Kinds& kinds);
