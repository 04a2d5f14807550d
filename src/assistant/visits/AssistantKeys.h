#include "saves/PrefKey.h"
#pragma once

// What is saved of the assistant's visits. The texts stand in players' files.
namespace AssistantKeys {
inline const PrefKey<int> CooldownType{"AssistantCooldownType"}; // 1: work began at the moment below, 2: a reload
inline const PrefKey<std::string> CooldownTime{"AssistantCooldownTime"};
inline const PrefKey<int> Extended{"AssistantExtended"};           // he works for the second time in this visit
inline const PrefKey<int> SelectedIndex{"AssistantSelectedIndex"}; // who of the candidates works
inline const PrefKey<std::string> Cache{"AssistantCache"};         // the candidates while one of them works
inline const PrefKey<int> TutorialShown{"AssistantOpenTutorial"};
inline const PrefKey<int> TutorialSetShown{"AssistantTutorialSetShown"}; // the first three were here
} // namespace AssistantKeys
