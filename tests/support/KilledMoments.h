#pragma once
#include <cstdint>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iterator>
#include <string>
#include <vector>

// Each profile that a kill could leave behind during `act`: one for every write that reached the disk. The log of the
// database holds them one after the other; a copy that ends earlier is what an earlier kill leaves.
inline std::vector<std::filesystem::path> ProfilesOfKillsWithin(const std::filesystem::path& profile,
                                                                const std::filesystem::path& copies,
                                                                const std::function<void()>& act) {
    static constexpr std::size_t Header = 32, FrameHeader = 24; // bytes
    const std::filesystem::path log = profile / "saves.db-wal";
    const auto read = [&] {
        std::ifstream file(log, std::ios::binary);
        return std::string(std::istreambuf_iterator<char>(file), {});
    };
    const auto number = [](const std::string& bytes, std::size_t at) { // the most significant byte comes first
        std::uint32_t value = 0;
        for (std::size_t i = 0; i < 4; ++i) value = value << 8 | static_cast<unsigned char>(bytes.at(at + i));
        return value;
    };
    const auto isWritten = [](const std::string& bytes, std::size_t frame) { // since the log last began anew
        return std::memcmp(&bytes.at(frame + 8), &bytes.at(16), 8) == 0;
    };

    const std::string before = read();
    act();
    const std::string after = read();
    const bool goesOn = before.size() >= Header && before.compare(0, Header, after, 0, Header) == 0;
    std::vector<std::filesystem::path> profiles;
    if (after.size() < Header) return profiles;
    const std::size_t size = FrameHeader + number(after, 8);
    for (std::size_t frame = Header; frame + size <= after.size() && isWritten(after, frame); frame += size) {
        const bool isOld = goesOn && frame + size <= before.size() && isWritten(before, frame) &&
                           before.compare(frame, size, after, frame, size) == 0;
        if (isOld || number(after, frame + 4) == 0) continue; // the last frame of a write tells the size of the file
        const auto copy = copies / std::to_string(profiles.size());
        std::filesystem::create_directories(copy);
        std::filesystem::copy_file(profile / "saves.db", copy / "saves.db");
        std::ofstream(copy / "saves.db-wal", std::ios::binary) << after.substr(0, frame + size);
        profiles.push_back(copy);
    }
    return profiles;
}
