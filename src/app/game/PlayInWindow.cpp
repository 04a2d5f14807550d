#include "app/game/PlayInWindow.h"

#include <SDL.h>

#include "app/Programs.h"
#include "app/game/Game.h"
#include "app/game/GameWindow.h"
#include "saves/SaveStore.h"

static constexpr const char* Usage =
    R"(splashvale [--profile DIR] [--cloud DIR] [--analytics ADDRESS] [--link TEXT]

  --profile DIR           keep the saved game in DIR
  --cloud DIR             exchange it with other devices by this folder
  --analytics ADDRESS     send events to this server, such as http://localhost:8090
  --link TEXT             start it as by a link in a message
)";

// Whoever starts it from a menu sees no terminal.
static void ReadSaves(Game& game) {
    const auto say = [&game](const char* term, const std::string& why) {
        SpeakLikeTheDevice(game.process.texts);
        const std::string words = game.process.texts.Get(term, why);
        SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, "Splashvale", words.c_str(), nullptr);
    };
    try {
        game.ReadSaves();
    } catch (const SavesInUse& failure) {
        say("AlreadyOpen", failure.what());
        throw;
    } catch (const std::exception& failure) {
        say("CannotStart", failure.what());
        throw;
    }
}

int PlayInWindow(int argc, char** argv, std::function<void(Process&)> addTools) {
    return RunProgram(argc, argv, Usage, [&](Arguments& arguments) {
        const auto profile = arguments.TakeValue("--profile");
        GameOptions options;
        options.analytics = arguments.TakeValue("--analytics");
        options.link = arguments.TakeValue("--link").value_or("");
        const auto cloud = arguments.TakeValue("--cloud");
        if (const auto rest = arguments.Rest(); !rest.empty())
            throw std::invalid_argument("unknown argument " + rest.front() + "; --help lists them");

        options.profile = profile ? std::filesystem::path(*profile) : PlayersProfile();
        options.cloud = cloud ? std::filesystem::path(*cloud) : PlayersCloud();
        options.addTools = addTools;
        Game game(options);
        ReadSaves(game);
        GameWindow window(game);
        game.Begin();
        while (!game.IsOver()) window.Step();
        return 0;
    });
}
