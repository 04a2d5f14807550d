/*
 * Makes a folder with a unique name in the test's temporary directory, and deletes it with its
 * content on destruction.
 */
#pragma once
#include <gtest/gtest.h>
#include <stdlib.h>

#include <filesystem>
#include <stdexcept>
#include <string>

// An empty folder that goes with it.
class PassingFolder {
public:
    PassingFolder() {
        std::string name = testing::TempDir() + "XXXXXX";
        // mkdtemp fills in the six X in place, so name is the real path from here on.
        if (!mkdtemp(name.data())) throw std::runtime_error("no folder " + name);
        path = name;
    }
    ~PassingFolder() {
        // Takes the error, since an exception that leaves a destructor ends the program.
        std::error_code whatever;
        std::filesystem::remove_all(path, whatever);
    }
    PassingFolder(const PassingFolder&) = delete;

    std::filesystem::path path;
};
