#pragma once
#include <stdlib.h>

#include <filesystem>
#include <stdexcept>
#include <string>

// An empty folder of its own that goes with it, so that tests can run side by side.
class PassingFolder {
public:
    PassingFolder() {
        std::string name = (std::filesystem::temp_directory_path() / "splashvale-test-XXXXXX").string();
        if (!mkdtemp(name.data())) throw std::runtime_error("no folder " + name);
        path = name;
    }
    ~PassingFolder() {
        std::error_code whatever;
        std::filesystem::remove_all(path, whatever);
    }
    PassingFolder(const PassingFolder&) = delete;

    std::filesystem::path path;
};
