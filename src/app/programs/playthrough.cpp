/*
 * Reads a script and hands its lines to a Playthrough, one after the other, until one fails or
 * none is left. Before that the command line becomes GameOptions, where profile and clock have to
 * be known before the seed, whose default depends on both. The program ends with 0 when all lines
 * have passed, with 1 when one failed, and with 2 when there isn't exactly one script.
 */
#include <fstream>
#include <iostream>

#include "app/PassingProfile.h"
#include "app/Programs.h"
#include "app/script/Playthrough.h"
#include "app/script/ScriptPlayer.h"
#include "developer/AddDeveloperMenu.h"

static constexpr const char* Usage =
    R"(playthrough [--window] [--profile DIR] [--seed N] [--clock "2026-03-05 14:07:09 +03:00"]
            [--cloud DIR] [--analytics http://localhost:8090] SCRIPT

Plays the game by script; - reads it from the standard input. Without --profile on a new one, which is gone afterwards.
The same seed brings the same chance; without one a profile that is kept has another at each clock.
Profiles with the same --cloud exchange their saves; without it everybody plays as a guest.
Ends with 1 when a line fails.

)";

static bool Play(std::istream& script, const std::string& name, Playthrough& playthrough) {
    int number = 0;
    for (std::string line; std::getline(script, line);) {
        // Counts skipped lines too, so that the number in a message is that of the line in the
        // script.
        ++number;
        const auto begin = line.find_first_not_of(" \t");
        if (begin == line.npos || line[begin] == '#') continue;
        line.erase(0, begin);
        line.erase(line.find_last_not_of(" \t\r") + 1);
        try {
            playthrough.Do(line);
        } catch (const std::exception& failure) {
            std::cerr << name << ':' << number << ": " << line << ": " << failure.what() << '\n';
            return false;
        }
    }
    // Outside of the try, as a failure at the end belongs to no line; it goes on to the caller.
    playthrough.End();
    return true;
}

// Who comes back to a kept profile at another time meets other people and finds other things.
static std::uint64_t SeedOfVisit(const GameOptions& options) {
    // Whole seconds since the epoch: a clock that is set one minute later gives a seed that is
    // greater by 60.
    return options.clock ? static_cast<std::uint64_t>(options.clock->at.time_since_epoch() / std::chrono::seconds(1))
                         : 1;
}

int main(int argc, char** argv) {
    return RunProgram(argc, argv, std::string(Usage) + ScriptPlayer::Help(), [](Arguments& arguments) {
        const bool withWindow = arguments.Take("--window");
        // Declared out here to last as long as the lambda, and before the Playthrough, so that the
        // game is gone before its passing profile is.
        std::optional<PassingProfile> passing;
        GameOptions options;
        if (const auto profile = arguments.TakeValue("--profile"))
            options.profile = *profile;
        else
            options.profile = passing.emplace().path;
        if (const auto clock = arguments.TakeValue("--clock")) options.clock = WallClock::Read(*clock);
        options.seed = arguments.TakeNumber<std::uint64_t>("--seed", passing ? 1 : SeedOfVisit(options));
        options.cloud = arguments.TakeValue("--cloud").value_or("");
        options.addTools = AddDeveloperMenu;
        options.analytics = arguments.TakeValue("--analytics");

        const std::vector<std::string> scripts = arguments.Rest();
        if (scripts.size() != 1) {
            std::cerr << Usage << ScriptPlayer::Help();
            return 2;
        }
        Playthrough playthrough(options, withWindow);
        if (scripts[0] == "-") return Play(std::cin, "script", playthrough) ? 0 : 1;
        std::ifstream file(scripts[0]);
        if (!file) throw std::runtime_error("can't read " + scripts[0]);
        return Play(file, scripts[0], playthrough) ? 0 : 1;
    });
}
