#pragma once
#include <filesystem>
#include <memory>

#include "app/Game.h"
#include "app/PassingProfile.h"
#include "core/scenes/MSceneLoader.h"
#include "engine/scene/Scenes.h"
#include "park/levels/MGame.h"

// A game whose player is in the candy event's park, on a profile that is there already, or on a new one.
class BayPark {
public:
    explicit BayPark(const std::filesystem::path& profile, std::uint64_t seed = 1) {
        if (!std::filesystem::exists(profile)) SaveArrival(profile, 1);
        GameOptions options;
        options.profile = profile;
        options.seed = seed;
        options.clock = WallClock::Read("2026-03-05 14:07:09 +00:00");
        game = std::make_unique<Game>(options);
        game->BeginInPark();
        game->process.container.Get<MSceneLoader>().LoadScene(SceneIndices::Event, {.fade = false});
        Run(1);
    }

    std::unique_ptr<Game> game;

    Scene& Park() const { return *game->process.scenes.All().back(); }
    template <class T>
    T& Get() const {
        return Park().container.Get<T>();
    }
    void Run(double seconds) const {
        for (auto i = std::llround(seconds * Clock::StepsPerSecond); i > 0; --i) game->Step();
    }
};
