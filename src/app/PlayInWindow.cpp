/*
 * Reads the options, builds the game and its window, and steps the window until the game is over.
 */
#include "app/PlayInWindow.h"

#include "app/Game.h"
#include "app/GameWindow.h"
#include "app/Programs.h"

int PlayInWindow(int argc, char** argv, std::function<void(Process&)> addTools) {
    return RunProgram([&] {
        Arguments arguments(argc, argv);
        const auto profile = arguments.TakeValue("--profile");
        GameOptions options;
        options.analytics = arguments.TakeValue("--analytics");
        const auto cloud = arguments.TakeValue("--cloud");
        // Comes after the options are taken, which removes them from the arguments; whatever is
        // left now belongs to none of them.
        if (!arguments.Rest().empty())
            throw std::invalid_argument("splashvale [--profile DIR] [--cloud DIR] [--analytics ADDRESS]");

        options.profile = profile ? std::filesystem::path(*profile) : PlayersProfile();
        options.cloud = cloud ? std::filesystem::path(*cloud) : PlayersCloud();
        options.addTools = addTools;
        Game game(options);
        // Made after the game, and so destroyed before it.
        GameWindow window(game);
        game.Begin();
        while (!game.IsOver()) window.Step();
        return 0;
    });
}
