#include "saves/ReplaceFile.h"

#include <gtest/gtest.h>

#include <system_error>

#include "engine/content/Json.h"
#include "support/FullDevice.h"
#include "support/PassingFolder.h"

TEST(ReplaceFile, AFullDiskLeavesTheOldOne) {
    const PassingFolder folder;
    const std::filesystem::path file = folder.path / "orders.json", part = folder.path / "orders.json.new";
    ReplaceFile(file, "old", part);
    {
        const FullDevice full(0);
        EXPECT_THROW(ReplaceFile(file, "new", part), std::system_error);
    }
    EXPECT_EQ(ReadFile(file), "old");
    ReplaceFile(file, "new", part);
    EXPECT_EQ(ReadFile(file), "new");
}

TEST(ReplaceFile, NeverWritesWhereALinkLeads) {
    const PassingFolder folder;
    const std::filesystem::path other = folder.path / "letter", file = folder.path / "save",
                                part = folder.path / "part";
    ReplaceFile(other, "mine", part);
    for (const auto& link : {file, part}) std::filesystem::create_symlink(other, link);
    ReplaceFile(file, "new", part);
    EXPECT_EQ(ReadFile(file), "new");
    EXPECT_EQ(ReadFile(other), "mine");
}
