#include "app/WayToSweetBay.h"

#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "candyshop/difficulty/CandyShopDifficulty.h"
#include "candyshop/event/MCandyShopEvent.h"
#include "core/scenes/SceneList.h"
#include "engine/scene/Scene.h"
#include "saves/PrefsManager.h"

void SkipMachineLessons(const std::filesystem::path& profile) {
    SaveStore store(profile, false);
    PrefsManager prefs(store);
    prefs.SetInt("CandyMachineTutorialShown", 1);
    prefs.SetInt("CandyShopQuestTutorialShown", 1);
}

static bool SetOff(Container& home, Difficulty difficulty) {
    auto& event = home.Get<MCandyShopEvent>();
    if (event.Timer().CurrentEventState().Get() != ChallengeEventState::Active) return false;
    home.Get<CandyShopDifficulty>().SetDifficulty(difficulty);
    event.Travel();
    return true;
}

void GoToSweetBay(Game& game, Difficulty difficulty) {
    static constexpr int Longest = 300, OnTheWay = 5; // seconds
    const auto& scenes = game.process.container.Get<SceneList>();
    bool isOnTheWay = false;
    for (int second = 0; scenes.Active() != SceneIndices::Event || !SensiblePlayer::FindPark(game); ++second) {
        if (second > Longest) throw std::runtime_error("nobody comes to Sweet Bay");
        Scene* home = SensiblePlayer::FindPark(game);
        if (home && second > OnTheWay && !isOnTheWay) isOnTheWay = SetOff(home->container, difficulty);
        for (int i = 0; i < Clock::StepsPerSecond; ++i) game.Step();
    }
}
