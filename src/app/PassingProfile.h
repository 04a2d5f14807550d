#pragma once
#include <filesystem>

// An empty folder for a game that nobody will go on with. It goes with it.
struct PassingProfile {
    PassingProfile();
    ~PassingProfile();
    PassingProfile(const PassingProfile&) = delete;

    std::filesystem::path path;
};

// Whoever plays on this profile comes to this park for the first time, and knows the game.
void SaveArrival(const std::filesystem::path& profile, int levelNumber);
