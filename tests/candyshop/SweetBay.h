/*
 * Runs a whole Game on a profile in a temporary folder, so that tests can travel between the parks
 * and restart from what was saved. The constructor prepares the save before it starts the game,
 * then waits for the event. Time moves only through Pass and Until, which step the game. GoThere
 * and GoHome return once the other park has its level, and from then on Get finds services in that
 * park.
 */
#pragma once
#include <algorithm>
#include <memory>

#include "app/PassingProfile.h"
#include "app/game/Game.h"
#include "candyshop/difficulty/CandyShopDifficulty.h"
#include "candyshop/event/MCandyShopEvent.h"
#include "core/scenes/SceneList.h"
#include "core/stats/LevelStats.h"
#include "engine/scene/Scene.h"
#include "park/buildings/marks/BuildingUI.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "saves/PrefsManager.h"
#include "support/PassingFolder.h"

// A player of the second park during a week of the candy event, who goes to Sweet Bay and home again.
struct SweetBay {
    static constexpr const char* InTheWeek = "2026-03-05 14:07:09 +00:00";
    // It stands before profile, which is initialized from its path, and before game, which is
    // therefore destroyed first.
    PassingFolder folder;
    std::filesystem::path profile = folder.path / "0";
    std::unique_ptr<Game> game;
    std::uint64_t seed = 1; // of each start

    SweetBay() {
        std::filesystem::create_directories(profile);
        SaveArrival(profile, 1);
        SkipLessons();
        Start(WallClock::Read(InTheWeek));
        Pass(125); // the event is announced two minutes before its first time
    }
    void SkipLessons() const {
        // Both are gone at the end of this function, before Start opens the same profile.
        SaveStore store(profile, false);
        PrefsManager prefs(store);
        for (const char* lesson : {"CandyMachineTutorialShown", "CandyShopQuestTutorialShown"}) prefs.SetInt(lesson, 1);
    }
    void Start(const WallClock& clock) {
        game = std::make_unique<Game>(GameOptions{.profile = profile, .seed = seed, .clock = clock});
        game->Begin();
        Until([this] { return FindPark() != nullptr; });
        Pass(1);
    }
    // On what was saved up to this moment.
    void Kill(std::chrono::hours away = {}) {
        const std::filesystem::path copy = folder.path / std::to_string(++_kills);
        // The copy is made and the clock read while the game still runs, so whatever closing it
        // writes stays in the old folder. Profiles are numbered 0, 1, 2 and so on, so no copy
        // lands in a used one. The reset keeps Start from building a second game beside the first.
        std::filesystem::copy(profile, copy);
        const WallClock clock{game->process.clock.Now() + away, {}};
        game.reset();
        profile = copy;
        Start(clock);
    }

    // Travel is given no destination. The scene named here is only waited for, and if the trip
    // ends elsewhere, Until throws.
    void GoTo(SceneIndices scene) {
        for (int taps = 0; taps < 2; ++taps) {
            Get<MCandyShopEvent>().Travel();
            Pass(0.1);
        }
        Until([this, scene] { return game->process.container.Get<SceneList>().Active() == scene && FindPark(); });
        Pass(1);
    }
    void GoThere(Difficulty difficulty = Difficulty::Normal) {
        Get<CandyShopDifficulty>().SetDifficulty(difficulty);
        GoTo(SceneIndices::Event);
    }
    void GoHome() { GoTo(SceneIndices::Main); }
    bool IsThere() { return game->process.container.Get<SceneList>().Active() == SceneIndices::Event; }

    void Pass(double seconds) {
        for (auto i = std::llround(seconds * Clock::StepsPerSecond); i > 0; --i) game->Step();
    }
    void Until(const std::function<bool()>& holds, double most = 120) {
        // The condition is tested before each step, so one that holds already costs no time. The
        // limit is in game seconds, not real ones.
        for (double passed = 0; !holds(); passed += 1.0 / Clock::StepsPerSecond) {
            if (passed > most) throw std::runtime_error("it never happens");
            game->Step();
        }
    }

    // A park counts only once its level is set; until then this is null, and callers have to wait.
    MGame* FindPark() {
        for (const auto& scene : game->process.scenes.All())
            if (auto* park = scene->Root().FindBelow<MGame>(); park && park->CurrentLevel.Get()) return park;
        return nullptr;
    }
    template <class T>
    T& Get() {
        // There has to be a park with a level, so this is for after Start or GoTo. Fetch services
        // anew after a trip or Kill instead of keeping references.
        return FindPark()->In().container.Get<T>();
    }
    template <class T>
    const std::list<T*>& Infos() {
        return game->process.infos.OfType<T>().items;
    }
    bool CanTapABuilding() {
        return std::ranges::any_of(
            FindPark()->LevelNow().Owner().FindAllBelow<BuildingUI>(),
            [](const BuildingUI* building) { return building->Owner().Find<BoxCollider>()->IsActive(); });
    }
    // Stats and preferences come from the process container, so they can be reached without a
    // park.
    LevelStats& Stats() { return game->process.container.Get<LevelStats>(); }
    PrefsManager& Prefs() { return game->process.container.Get<PrefsManager>(); }
    UpgradedStationStat& Sweet(StationType type) { return Stats().Station(type); }

private:
    int _kills = 0;
};
