#pragma once
#include <cstdint>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iterator>
#include <string>

#include "saves/PrefsManager.h"
#include "support/PassingFolder.h"

// Looks at the saves as they were after each single write since it was made: whoever is killed then goes on with that.
class EachWrite {
public:
    explicit EachWrite(std::filesystem::path profile) : _profile(std::move(profile)), _begin(Log().size()) {}

    int Look(const std::function<void(const PrefsManager&)>& check) const { // how many there were
        static constexpr std::size_t Head = 32, FrameHead = 24, Frame = FrameHead + 4096;
        const std::string log = Log();
        int writes = 0;
        for (std::size_t at = Head; at + Frame <= log.size(); at += Frame) {
            if (log.compare(at + 8, 8, log, 16, 8) != 0) break; // from before the log began anew
            const bool isWhole = log.compare(at + 4, 4, std::string(4, '\0')) != 0;
            if (!isWhole || at + Frame <= _begin) continue;
            ++writes;
            const PassingFolder killed;
            std::filesystem::copy_file(_profile / "saves.db", killed.path / "saves.db");
            std::ofstream(killed.path / "saves.db-wal", std::ios::binary) << log.substr(0, at + Frame);
            SaveStore store(killed.path, false);
            check(PrefsManager(store));
        }
        return writes;
    }

private:
    std::string Log() const {
        std::ifstream file(_profile / "saves.db-wal", std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }
    std::filesystem::path _profile;
    std::size_t _begin;
};
