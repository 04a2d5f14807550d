/*
 * Runs the playthrough program in a shell and judges it by its exit status and by what it printed.
 * The first test hands over script files, PlayLines hands over lines on standard input, and both
 * go through Play, which returns the two findings as a Played. Seed and clock are fixed, so that
 * answers can be compared word for word.
 */
#include <gmock/gmock.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <sstream>

using testing::HasSubstr;

namespace {
struct Played {
    int result;
    std::string said; // answers and failures
};

Played Play(const std::string& arguments) {
    // popen reads standard output only, so exec joins the error output to it before the program
    // starts, and failures land in the same text.
    const std::string command = "exec 2>&1\n" SPLASHVALE_PROGRAMS "/playthrough " + arguments;
    FILE* program = popen(command.c_str(), "r");
    std::string said;
    char some[4096];
    while (const std::size_t size = std::fread(some, 1, sizeof some, program)) said.append(some, size);
    return {WEXITSTATUS(pclose(program)), said};
}

Played PlayLines(const std::string& lines) {
    // The quotes around END keep the shell from expanding anything inside the lines.
    return Play("--seed 1 --clock '2026-03-05 14:07:09 +03:00' - <<'END'\n" + lines + "\nEND\n");
}

std::string Content(const std::filesystem::path& file) {
    std::stringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}
} // namespace

// Each script beside its expected answers, where there are any.
TEST(Playthrough, Scripts) {
    int count = 0;
    for (const auto& entry : std::filesystem::directory_iterator(SPLASHVALE_SOURCE_TESTS "/play")) {
        if (entry.path().extension() != ".play") continue;
        SCOPED_TRACE(entry.path().filename());
        const Played played = Play("--seed 1 --clock '2026-03-05 14:07:09 +03:00' " + entry.path().string());
        EXPECT_EQ(played.result, 0) << played.said;
        const std::filesystem::path expected = std::filesystem::path(entry.path()).replace_extension(".txt");
        if (std::filesystem::exists(expected)) EXPECT_EQ(played.said, Content(expected));
        ++count;
    }
    // Without this a folder with no scripts would pass.
    EXPECT_GT(count, 0);
}

TEST(Playthrough, FailsWithTheLineAndTheValue) {
    // One second of wait and two of until lead from 14:07:09 to 14:07:12, and the until stands in
    // the second line, hence script:2.
    const Played late = PlayLines("wait 1\nuntil clock == never 2");
    EXPECT_EQ(late.result, 1);
    EXPECT_THAT(late.said, HasSubstr("clock=2026-03-05 14:07:12 +03:00"));
    EXPECT_THAT(late.said, HasSubstr("script:2: until clock == never 2: not so within 2 s"));

    for (const char* line : {"tap Nothing", "print nothing", "hop", "service ads perhaps\nwait 1", "start\nstart",
                             "kill", "wait 1\nquit\nwait 1", "wait soon", "size 0 0\nwait 1"})
        EXPECT_EQ(PlayLines(line).result, 1) << line;
}
