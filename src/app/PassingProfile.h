#pragma once
#include <filesystem>
#include <string>

// A folder for a game that nobody will go on with.
struct PassingProfile {
    explicit PassingProfile(const std::string& name);
    ~PassingProfile() { std::filesystem::remove_all(path); }
    PassingProfile(const PassingProfile&) = delete;

    std::filesystem::path path;
};
