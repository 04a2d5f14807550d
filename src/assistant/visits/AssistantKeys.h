#pragma once

// What is saved of the assistant's visits. The texts stand in players' files.
namespace AssistantKeys {
inline constexpr const char* CooldownType = "AssistantCooldownType"; // 1: work began at the moment below, 2: a reload
inline constexpr const char* CooldownTime = "AssistantCooldownTime";
inline constexpr const char* Extended = "AssistantExtended";           // he works for the second time in this visit
inline constexpr const char* SelectedIndex = "AssistantSelectedIndex"; // who of the candidates works
inline constexpr const char* Cache = "AssistantCache";                 // the candidates while one of them works
inline constexpr const char* TutorialShown = "AssistantOpenTutorial";
inline constexpr const char* TutorialSetShown = "AssistantTutorialSetShown"; // the first three were here
} // namespace AssistantKeys
