/*
 * Runs the project's command line tools through a shell and compares the first line each prints
 * with a known answer.
 */
#include <gtest/gtest.h>

#include <array>
#include <cstdio>
#include <memory>

static std::string OutputOf(const std::string& command) {
    const std::string line = SPLASHVALE_SOURCE_TESTS "/../tools/" + command + " 2>/dev/null";
    const std::unique_ptr<FILE, int (*)(FILE*)> output(popen(line.c_str(), "r"), pclose);
    std::string text;
    for (std::array<char, 256> part{}; fgets(part.data(), part.size(), output.get());) text += part.data();
    // Without a line end find gives npos, and substr then keeps the whole text.
    return text.substr(0, text.find('\n'));
}

TEST(Tools, CommandsAnswer) {
    // With --front the first path moves by (4, 0, 2), to start where the second ends; without it
    // by (-2, 0, 0), to end where the second starts.
    for (const auto& [command, answer] : std::initializer_list<std::pair<const char*, const char*>>{
             {"paths join --front '[[1,0,0],[2,0,0]]' '[[0,0,0],[5,0,2]]'", "[[5, 0, 2], [6, 0, 2]]"},
             {"paths join '[[1,0,0],[2,0,0]]' '[[0,0,0],[5,0,2]]'", "[[-1, 0, 0], [0, 0, 0]]"},
             {"paths lift '[[1,0,0],[2,1,0]]' 3", "[[1, 3.0, 0], [2, 4.0, 0]]"}})
        EXPECT_EQ(OutputOf(command), answer) << command;
}
