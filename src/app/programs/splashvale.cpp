#include <iostream>

#include "app/Game.h"
#include "app/GameWindow.h"
#include "app/Programs.h"

int main(int argc, char** argv) {
    return RunProgram([&] {
        Arguments arguments(argc, argv);
        const auto profile = arguments.TakeValue("--profile");
        GameOptions options;
        options.analytics = arguments.TakeValue("--analytics");
        if (!arguments.Rest().empty()) throw std::invalid_argument("splashvale [--profile DIR] [--analytics ADDRESS]");

        options.profile = profile ? std::filesystem::path(*profile) : PlayersProfile();
        Game game(options);
        GameWindow window(game);
        game.Begin();
        while (!game.IsOver()) window.Step();
        return 0;
    });
}
