#pragma once
#include <filesystem>

// Seconds of one write of the store, in a new profile in this folder.
double MeasureSave(const std::filesystem::path& folder, bool isSynced);               // on average
double MeasureLongestSave(const std::filesystem::path& folder, int writes = 100'000); // not synced
