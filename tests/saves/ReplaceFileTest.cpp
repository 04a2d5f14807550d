#include "saves/ReplaceFile.h"

#include <gtest/gtest.h>

#include <system_error>

#include "engine/content/Json.h"
#include "support/PassingFolder.h"

TEST(ReplaceFile, AFullDiskLeavesTheOldOne) {
    const PassingFolder folder;
    const std::filesystem::path file = folder.path / "orders.json", part = folder.path / "orders.json.new";
    ReplaceFile(file, "old", part);
    std::filesystem::create_symlink("/dev/full", part);
    EXPECT_THROW(ReplaceFile(file, "new", part), std::system_error);
    EXPECT_EQ(ReadFile(file), "old");
    ReplaceFile(file, "new", part);
    EXPECT_EQ(ReadFile(file), "new");
}
