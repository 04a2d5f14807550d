#include <gtest/gtest.h>

#include <array>
#include <cstdio>
#include <memory>

static std::string OutputOf(const std::string& command) {
    const std::string line = SPLASHVALE_SOURCE_TESTS "/../tools/" + command + " 2>/dev/null";
    const std::unique_ptr<FILE, int (*)(FILE*)> output(popen(line.c_str(), "r"), pclose);
    std::string text;
    for (std::array<char, 256> part{}; fgets(part.data(), part.size(), output.get());) text += part.data();
    return text.substr(0, text.find('\n'));
}

TEST(Tools, CommandsAnswer) {
    for (const auto& [command, answer] : std::initializer_list<std::pair<const char*, const char*>>{
             {"convert short 12.34", "12.3"},
             {"convert short 99.96", "100"},
             {"convert short 1499", "1k"},
             {"convert short 1500", "2k"},
             {"convert short 999999", "1000k"},
             {"convert short 2.5e9", "2500m"},
             {"convert number 1,5", "1.5"},
             {"convert screen 1080 1920", "750 1333"},
             {"convert screen 1536 2048", "1000 1334"},
             {"convert screen 1920 1080", "1333 750"},
             {"convert playable 1.5 v2.0.1", "yes"},
             {"convert playable 1.5 1.4", "no"},
             {"convert cyrillic Ёж", "yes"},
             {"convert cyrillic ё", "yes"},
             {"convert cyrillic Zoë", "no"},
             {"convert playable 1.5", ""},
             {"paths join --front '[[1,0,0],[2,0,0]]' '[[0,0,0],[5,0,2]]'", "[[5, 0, 2], [6, 0, 2]]"},
             {"paths join '[[1,0,0],[2,0,0]]' '[[0,0,0],[5,0,2]]'", "[[-1, 0, 0], [0, 0, 0]]"},
             {"paths lift '[[1,0,0],[2,1,0]]' 3", "[[1, 3.0, 0], [2, 4.0, 0]]"}})
        EXPECT_EQ(OutputOf(command), answer) << command;
}
