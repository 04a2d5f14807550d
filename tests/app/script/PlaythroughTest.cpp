/*
 * Runs the playthrough program as its users do, from a shell, and judges exit status and output.
 * Shell runs any command, Play adds the program with its arguments, and PlayLines feeds it a
 * script with a fixed seed and clock. Besides the scripts in the folder the tests cover wrong
 * lines, pauses, a killed program, links and damaged assets. The program runs the game as a child
 * process, which is why one test looks for a game left over.
 */
#include <gmock/gmock.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "support/PassingFolder.h"

using testing::HasSubstr;

namespace {
struct Played {
    int result;
    std::string said; // answers and failures
};

// Returns the exit status of the last command together with all that was written. The output is
// read to its end before pclose waits, so a full pipe can't hold up the program.
Played Shell(const std::string& command) {
    FILE* program = popen(("exec 2>&1\n" + command).c_str(), "r");
    std::string said;
    char some[4096];
    while (const std::size_t size = std::fread(some, 1, sizeof some, program)) said.append(some, size);
    return {WEXITSTATUS(pclose(program)), said};
}

// Leaks are looked for in the other tests: scripts take pictures, and drivers keep what they once allocated.
Played Play(const std::string& arguments) {
    return Shell("export ASAN_OPTIONS=detect_leaks=0\n" SPLASHVALE_PROGRAMS "/playthrough " + arguments);
}

Played PlayLines(const std::string& lines) {
    // Quoting END passes the lines on untouched by the shell, dollar signs included.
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
    // Guards against a folder in which no script was found.
    EXPECT_GT(count, 0);
}

TEST(Playthrough, FailsWithTheLineAndTheValue) {
    const Played late = PlayLines("wait 1\nuntil clock == never 2");
    EXPECT_EQ(late.result, 1);
    // Started at 14:07:09, one second of wait and two of until end at 14:07:12.
    EXPECT_THAT(late.said, HasSubstr("clock=2026-03-05 14:07:12 +03:00"));
    EXPECT_THAT(late.said, HasSubstr("script:2: until clock == never 2: not so within 2 s"));

    // One wrong line each: unknown names, missing or senseless values, and commands given at the
    // wrong moment, such as a wait after quit.
    for (const char* line : {"tap Nothing", "print nothing", "hop", "service ads perhaps\nwait 1", "start\nstart",
                             "kill", "wait 1\nquit\nwait 1", "wait soon", "size 0 0\nwait 1", "lift 1"})
        EXPECT_EQ(PlayLines(line).result, 1) << line;
}

TEST(Playthrough, WhatOnlyAParkKnowsWaitsForIt) {
    // Nothing has to be started by hand: the question alone brings up a park and is answered from
    // it.
    EXPECT_EQ(PlayLines("print starLevel").said, "starLevel=0\n");
    for (const char* line : {"print starLevel", "play 10"}) {
        // With the pause in front no park can open, so both lines have to give up with a reason
        // instead of waiting on.
        const Played closed = PlayLines(std::string("pause\n") + line);
        EXPECT_EQ(closed.result, 1);
        EXPECT_THAT(closed.said, HasSubstr("none opens")) << line;
    }
}

TEST(Playthrough, TheClockRunsOnDuringAPause) {
    // An hour of wait is added in full, from 14:07:09 to 15:07:09.
    EXPECT_THAT(PlayLines("pause\nwait 3600\nprint clock").said, HasSubstr("clock=2026-03-05 15:07:09 +03:00"));
}

TEST(Playthrough, KilledItLeavesNoGameBehind) {
    // The long wait keeps the program alive in the background. The loop searches /proc until a
    // process appears whose parent is the program: that is the game. SIGKILL leaves the program no
    // chance to tidy up, so the game has to notice by itself. It gets 100 looks a tenth of a
    // second apart, ten seconds in all; once its status can't be read any more the script exits
    // with 0, else it ends the game itself and exits with 1.
    const Played left = Shell("printf 'wait 1000000000\n' | " SPLASHVALE_PROGRAMS R"(/playthrough - &
        program=$!
        game=
        while [ -z "$game" ]; do sleep 0.1; game=$(
            grep -ls "^PPid:[[:space:]]*$program\$" /proc/[0-9]*/status | cut -d/ -f3); done
        kill -9 $program
        for i in $(seq 100); do sleep 0.1; grep -qs '^State:[[:space:]]*[^Z]' /proc/$game/status || exit 0; done
        kill -9 $game; exit 1)");
    EXPECT_EQ(left.result, 0) << left.said;
}

TEST(Playthrough, ALinkStartsTheGameOrReachesTheRunningOne) {
    // The first link comes before there is a game, the second five seconds later to the one that
    // runs. The log at debug level is the evidence, as the script prints nothing itself.
    const Played played = Shell(
        "export ASAN_OPTIONS=detect_leaks=0 SPDLOG_LEVEL=debug\n"
        "printf 'link first\nwait 5\nlink second\n' | " SPLASHVALE_PROGRAMS "/playthrough -");
    EXPECT_EQ(played.result, 0);
    EXPECT_THAT(played.said, HasSubstr("Application absolute url: first"));
    EXPECT_THAT(played.said, HasSubstr("URL second can't be parsed!"));
}

// The assets lie beside a copy of the program, but for one file of the park.
TEST(Playthrough, ADamagedLevelEndsTheGameWithItsReason) {
    const PassingFolder folder;
    // Made absolute because a link with a relative target would be resolved from the folder in
    // which the link lies.
    const std::filesystem::path source = std::filesystem::absolute(SPLASHVALE_SOURCE_ASSETS),
                                assets = folder.path / "assets";
    // These folders are real ones, so that a file can be left out and later written without
    // touching the source.
    std::filesystem::create_directories(assets / "levels/first");
    // Links the entries of one source folder and skips the named one. On the way down that is the
    // folder already created here, where a link would fail; in the last folder it is the file to
    // be missing.
    const auto linkAllBut = [&](const std::filesystem::path& in, const std::string& name) {
        for (const auto& entry : std::filesystem::directory_iterator(source / in))
            if (entry.path().filename() != name)
                std::filesystem::create_symlink(entry.path(), assets / in / entry.path().filename());
    };
    linkAllBut("", "levels");
    linkAllBut("levels", "first");
    linkAllBut("levels/first", "Slide.json");
    const std::filesystem::path program = folder.path / "playthrough", slide = assets / "levels/first/Slide.json";
    std::filesystem::copy_file(SPLASHVALE_PROGRAMS "/playthrough", program);
    const std::string play = "printf 'wait 20\n' | " + program.string() + " -";

    const Played missing = Shell(play);
    EXPECT_EQ(missing.result, 1);
    EXPECT_THAT(missing.said, HasSubstr("levels/first"));
    // The text breaks off in the middle of an object. The stream is a temporary, so the file is
    // written and closed before the next run.
    std::ofstream(slide) << "{ \"base\": ";
    const Played damaged = Shell(play);
    EXPECT_EQ(damaged.result, 1);
    // A file that is there but can't be read is named itself; for the missing one above the folder
    // was enough.
    EXPECT_THAT(damaged.said, HasSubstr("Slide.json"));
}
