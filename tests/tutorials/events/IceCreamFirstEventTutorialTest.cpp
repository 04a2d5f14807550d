#include "tutorials/events/IceCreamFirstEventTutorial.h"

#include <gtest/gtest.h>

#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "app/player/WindowGuide.h"
#include "events/icecream/MHybridEvent.h"
#include "events/icecream/window/HEMainScreen.h"
#include "events/icecream/window/HybridEventInfoPopup.h"
#include "events/icecream/window/HybridEventUIMediator.h"
#include "events/screen/OpenEventButton.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/screen/ScreenButton.h"
#include "park/stations/BuildingInfo.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

namespace {

struct IceCreamLesson : testing::Test {
    GrownPark park{1, 0};
    MUI& ui = Get<MUI>();
    MHybridEvent& event = Get<MHybridEvent>();
    HEMainScreen& stand = ui.GetWindow<HEMainScreen>();

    template <class T>
    T& Get() {
        return park.CurrentLevel().In().container.Get<T>();
    }
    IceCreamLesson() {
        event.Timer().ForceStateForDebug(ChallengeEventState::Active);
        Get<QueuedEventsController>().AbandonAllEvents(); // much is new in such a park
        park.Run(1);
    }
    bool IsMarked() {
        return Get<HybridEventUIMediator>().Button().Owner().Find<ScreenButton>()->_marker->IsActiveItself();
    }
    // The player does what the light is on, and leaves all else that is new in such a park.
    void PlayUntil(const std::function<bool()>& holds) {
        const WindowGuide player(*SensiblePlayer::FindPark(*park.game));
        for (int i = 0; i < 200 && !holds(); ++i) {
            park.Run(0.5);
            player.Leave();
            if (!holds()) player.GoWhereTheLightIs();
        }
        EXPECT_TRUE(holds());
    }
};

TEST_F(IceCreamLesson, BeforeTheFirstIceCreamThePlayerReadsTheRulesAndSeesTheStand) {
    auto& rules = ui.GetWindow<HybridEventInfoPopup>();
    EXPECT_FALSE(IsMarked()) << "there is nothing to do yet";
    Get<HybridEventUIMediator>().Button().Clicked().Raise();
    PlayUntil([&] { return rules.IsOpened.Get(); });
    PlayUntil([&] { return stand.IsOpened.Get(); });
    EXPECT_TRUE(stand.IsLockedForTutorial.Get());
    stand.CloseByButton();
    park.Run(1);
    EXPECT_FALSE(stand.IsOpened.Get());
    EXPECT_FALSE(stand.IsLockedForTutorial.Get());
}

// However often the player taps, one ice cream is served, then the first step is taken.
TEST_F(IceCreamLesson, LeadsFromTheFirstStarToTheFirstTreat) {
    park.CurrentLevel().Buildings.begin()->second->BuildingComponent->EventStarReceived.Raise();
    PlayUntil([this] { return event.SoftShop().AvailableAmount(0) == 0; });
    const HybridEventProgress& progress = event.Progress();
    EXPECT_EQ(progress.ConvertedAmount().Get(), 1);
    EXPECT_EQ(progress.SavedAmount().Get(), 2);
    EXPECT_EQ(progress.LastCompletedStepIndex().Get(), 0);
    EXPECT_FALSE(stand.IsLockedForTutorial.Get()) << "the player is free again";
    EXPECT_TRUE(IsMarked()) << "there is ice cream for an ad";
}

// Somebody who finds the stand alone, while the lesson still waits for its turn, may serve there.
TEST_F(IceCreamLesson, WhoServesAloneNeedsNoLesson) {
    event.Progress().IncreaseSavedAmount(3);
    Get<HybridEventUIMediator>().Button().Clicked().Raise();
    PlayUntil([&] { return stand.IsOpened.Get(); });
    EXPECT_FALSE(stand.IsLockedForTutorial.Get());
    EXPECT_TRUE(event.Convert());
    stand.CloseByButton();
    park.CurrentLevel().Buildings.begin()->second->BuildingComponent->EventStarReceived.Raise();
    PlayUntil([&] { return !event.Announcer().LockedByTut; });
    EXPECT_FALSE(stand.IsOpened.Get());
}

} // namespace
