#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>

namespace {

// The folders of the game, each with those that its files include.
std::map<std::string, std::set<std::string>> Folders() {
    const std::filesystem::path sources = SPLASHVALE_SOURCE_TESTS "/../src";
    const std::regex include("#include \"(.+)/[^/]+\""), shared("(engine|render|app)(/.*)?");
    std::map<std::string, std::set<std::string>> folders;
    for (const auto& file : std::filesystem::recursive_directory_iterator(sources)) {
        if (!file.is_regular_file()) continue;
        const std::string folder = std::filesystem::relative(file.path().parent_path(), sources).string();
        if (std::regex_match(folder, shared)) continue;
        std::ifstream text(file.path());
        std::smatch found;
        for (std::string line; std::getline(text, line);)
            if (std::regex_match(line, found, include) && found[1] != folder) folders[folder].insert(found[1]);
    }
    return folders;
}

} // namespace

// A feature includes what it builds on; that follows it by a signal or an interface.
TEST(Folders, NeverIncludeEachOtherInCircles) {
    auto folders = Folders();
    ASSERT_TRUE(folders.at("park/buildings").contains("park/stations"));
    // Those that include none of the others go, one after the other: circles stay, and what leads into them.
    while (std::erase_if(folders, [&folders](const auto& folder) {
        return std::ranges::none_of(folder.second, [&](const auto& other) { return folders.contains(other); });
    })) {
    }
    std::string circles;
    for (const auto& [folder, included] : folders)
        for (const std::string& other : included)
            if (folders.contains(other)) circles += folder + " includes " + other + "\n";
    EXPECT_EQ(circles, "");
}

// Only reports go up: each window tells of itself.
TEST(Folders, WhatLiesBelowIncludesNoFeature) {
    const std::set<std::string> below{"core", "config", "view", "saves", "ui", "platform"};
    const auto layer = [](const std::string& folder) { return folder.substr(0, folder.find('/')); };
    for (const auto& [folder, included] : Folders())
        for (const std::string& other : included)
            if (below.contains(layer(folder)))
                EXPECT_TRUE(below.contains(layer(other)) || layer(other) == "engine" || other == "analytics/events")
                    << folder << " includes " << other;
}
