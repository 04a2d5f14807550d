#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

// Each run keeps its files in a folder of its own, so that several can run at once; it goes with the run.
class OwnFolder : public testing::Environment {
public:
    void SetUp() override {
        std::string folder = (std::filesystem::temp_directory_path() / "splashvale-tests-XXXXXX").string();
        if (!mkdtemp(folder.data())) FAIL() << "can't make " << folder;
        _folder = folder;
        setenv("TEST_TMPDIR", (folder + "/").c_str(), 1);
    }
    void TearDown() override { std::filesystem::remove_all(_folder); }

private:
    std::filesystem::path _folder;
};

static const testing::Environment* const ownFolder = testing::AddGlobalTestEnvironment(new OwnFolder);
