#include "tutorials/events/IceCreamFirstEventTutorial.h"

#include <gtest/gtest.h>

#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "app/player/WindowGuide.h"
#include "engine/widgets/Button.h"
#include "events/icecream/MHybridEvent.h"
#include "events/icecream/window/HEMainScreen.h"
#include "events/icecream/window/HybridEventInfoPopup.h"
#include "events/icecream/window/HybridEventUIMediator.h"
#include "events/screen/OpenEventButton.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/stations/BuildingInfo.h"
#include "tutorials/LessonGuard.h"
#include "ui/base/MUI.h"
#include "ui/fade/FadeScreen.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/screen/ScreenButton.h"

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

TEST_F(IceCreamLesson, BeforeTheFirstIceCreamThePlayerReadsTheRulesEachTime) {
    auto& rules = ui.GetWindow<HybridEventInfoPopup>();
    EXPECT_TRUE(IsMarked()) << "an ad brings the first ice cream";
    Get<QueuedEventsController>().AbandonAllEvents(); // much is new in such a park
    for (int i = 0; i < 2; ++i) {
        Get<HybridEventUIMediator>().Button().Clicked().Raise();
        EXPECT_TRUE(rules.IsOpened.Get());
        rules._closeButton->Click();
        park.Run(1);
        EXPECT_FALSE(rules.IsOpened.Get() || stand.IsOpened.Get());
    }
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

TEST_F(IceCreamLesson, GoesOnWithTheFirstStepWhereAllIsServed) {
    park.CurrentLevel().Buildings.begin()->second->BuildingComponent->EventStarReceived.Raise();
    while (event.Progress().SavedAmount().Get() > 0) event.Convert();
    PlayUntil([this] { return event.SoftShop().AvailableAmount(0) == 0; });
    EXPECT_EQ(event.Progress().LastCompletedStepIndex().Get(), 0);
}

// Who came by a link has taken the free one, and can't pay what stands first.
TEST_F(IceCreamLesson, PointsAtATreatThatThePlayerCanPay) {
    event.Progress().IncreaseSavedAmount(23);
    for (int i = 0; i < 12; ++i) event.Convert();
    while (event.Claim())
        ;
    event.SoftShop().Buy(0);
    const int tickets = event.SoftShop().AvailableAmount(2);
    park.CurrentLevel().Buildings.begin()->second->BuildingComponent->EventStarReceived.Raise();
    PlayUntil([&] { return event.SoftShop().AvailableAmount(2) < tickets; });
    EXPECT_FALSE(stand.IsLockedForTutorial.Get());
}

TEST_F(IceCreamLesson, EndsWithTheEvent) {
    park.CurrentLevel().Buildings.begin()->second->BuildingComponent->EventStarReceived.Raise();
    PlayUntil([this] { return ui.GetWindow<FadeScreen>().IsOpened.Get(); });
    event.Timer().ForceStateForDebug(ChallengeEventState::Inactive);
    park.Run(LessonGuard::Patience + 1);
    EXPECT_FALSE(ui.GetWindow<FadeScreen>().IsOpened.Get());
    EXPECT_FALSE(event.Announcer().LockedByTut);
}

TEST_F(IceCreamLesson, LetsThePlayerOutWhereNothingIsLeftToServe) {
    park.CurrentLevel().Buildings.begin()->second->BuildingComponent->EventStarReceived.Raise();
    PlayUntil([this] { return stand.ConversionForceUnlocked.Get(); });
    event.Timer().ForceStateForDebug(ChallengeEventState::Inactive);
    park.Run(LessonGuard::Patience + 1);
    EXPECT_FALSE(ui.GetWindow<FadeScreen>().IsOpened.Get());
    EXPECT_FALSE(stand.IsLockedForTutorial.Get());
}

} // namespace
