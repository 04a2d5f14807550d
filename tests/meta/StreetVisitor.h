/*
 * Drives a running game between the park and Wharf Street by the same buttons a player would use.
 * It first works off the queue of new things in the park, then clicks and steps the game until the
 * windows have had time to open. Steps are the only way time passes here, so each click needs a
 * Pass after it before its effect is looked at.
 */
#pragma once
#include <stdexcept>

#include "app/game/Game.h"
#include "app/player/WindowGuide.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/scene/Scenes.h"
#include "meta/city/MetaMainScreen.h"
#include "park/screen/GameScreen.h"
#include "rewards/Reward.h"
#include "rewards/RewardEvents.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/screen/ScreenButton.h"

// Goes from the park to Wharf Street and back, by the buttons that lead there.
struct StreetVisitor {
    Game& game;
    Process& everything = game.process;

    explicit StreetVisitor(Game& played) : game(played) { FreeScreen(); }

    Scene& Home() const { return *everything.scenes.Find("Main"); }
    Scene* Street() const { return everything.scenes.Find("Meta"); }
    static QueuedEventsController& Queue(Scene& scene) { return scene.container.Get<QueuedEventsController>(); }
    GameScreen& HomeScreen() const { return Home().container.Get<MUI>().GetWindow<GameScreen>(); }
    MetaMainScreen& City() const { return Street()->container.Get<BaseUI>().GetWindow<MetaMainScreen>(); }
    double Money() const { return everything.container.Get<LevelStats>().Money.Get(); }

    // Returns what really arrived, as the difference in the balance, which may not be the amount
    // asked for.
    int GemsFor(int amount) const { // that the player gets
        auto& stats = everything.container.Get<GameStats>();
        const int before = stats.HardBalance().Get();
        GemsReward(amount, GemRewardSource::shop).ApplyImmediate(everything.container.Get<RewardEvents>(), {});
        return stats.HardBalance().Get() - before;
    }

    void Pass(double seconds) const {
        for (auto i = std::llround(seconds * Clock::StepsPerSecond); i > 0; --i) game.Step();
    }
    void FreeScreen() const { // of all that is new in the park
        const WindowGuide guide(Home());
        // Ends after 1000 rounds of half a second, so a queue that never empties can't hang the
        // test.
        for (int i = 0; i < 1000 && Queue(Home()).HasCurrentEvent(); ++i) {
            guide.GoWhereTheLightIs();
            guide.Leave();
            Pass(0.5);
        }
    }
    void SetOff() const {
        FreeScreen();
        ScreenButton& button = HomeScreen().Button("WharfStreet");
        // Shown by force, so the way doesn't depend on whether the park offers it yet.
        button.Owner().SetActive(true);
        Pass(0.1); // it gets its place
        button.Click();
        button.Click(); // a hasty finger
    }
    // City needs the street's scene, so that is asked first.
    bool IsThere() const { return Street() && City().IsOpened.Get(); }
    void Go() const {
        SetOff();
        Pass(1);
        if (!IsThere()) throw std::logic_error("nobody came to Wharf Street");
    }
    void Return() const {
        City().Exited.Raise(); // whatever a lesson says
        City().Exited.Raise();
        Pass(1);
    }
};
