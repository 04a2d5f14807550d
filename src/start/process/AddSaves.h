#pragma once
#include <filesystem>

class Process;

// Makes in the process's container what is kept between runs in the profile's folder, and what configures the game:
// SaveStore, PrefsManager, AdditionalLevelKey, GameStats, LevelStats, MRemoteConfig, GameConfig, MTimer and MAfkTimer.
// Runs faster than real time don't sync each write to disk.
void AddSaves(Process& process, const std::filesystem::path& profile, bool isSynced = true);
