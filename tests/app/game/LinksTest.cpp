/*
 * Checks that ShowLink reports failure without an opener and hands the address to xdg-open when
 * there is one, with a small script in its place.
 */
#include "app/game/Links.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <fstream>

#include "engine/content/Json.h"
#include "support/PassingFolder.h"

TEST(Links, OpenOnlyWhereTheComputerCanShowThem) {
    const PassingFolder folder;
    const std::string path = std::getenv("PATH");
    // Only the empty folder is searched now, so no opener is found.
    setenv("PATH", folder.path.c_str(), 1);
    EXPECT_FALSE(ShowLink("https://example.com"));

    const std::filesystem::path opener = folder.path / "xdg-open", shown = folder.path / "shown";
    // The text is moved into place when complete, so the wait below can't find half a file. With
    // this PATH mv needs its full path.
    std::ofstream(opener) << "#!/bin/sh\necho $1 >" << shown.string() << ".new && /bin/mv " << shown.string() << ".new "
                          << shown.string() << '\n';
    std::filesystem::permissions(opener, std::filesystem::perms::owner_all);
    EXPECT_TRUE(ShowLink("https://example.com"));
    // Waits five seconds at most, as the opener may still be running when ShowLink returns.
    for (int i = 0; i < 500 && !std::filesystem::exists(shown); ++i) usleep(10'000);
    EXPECT_EQ(ReadFile(shown), "https://example.com\n");
    setenv("PATH", path.c_str(), 1);
}
