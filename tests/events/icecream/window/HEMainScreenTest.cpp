/*
 * Drives the ice cream event's main screen inside a whole simulated park, pressing its buttons and
 * letting game time run in between. The fixture forces the event active, clears the queue of other
 * windows and opens the screen, so a test starts while it is still fading in. Progress has two
 * sides that the tests keep apart: the amounts that Convert changes at once, and what the screen
 * shows, which follows on SyncUI. Steps are counted from zero, reached by converting and then
 * taken one after another.
 */
#include "events/icecream/window/HEMainScreen.h"

#include <gmock/gmock.h>

#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "economy/buying/HoldableBuyButton.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/WidgetTouches.h"
#include "events/icecream/HybridEventBalanceLabel.h"
#include "events/icecream/MHybridEvent.h"
#include "events/icecream/track/HEScreenPage.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/buildings/marks/BuildingUI.h"
#include "park/levels/Level.h"
#include "park/screen/GameScreen.h"
#include "park/stations/BuildingInfo.h"
#include "rewards/boxes/opening/LootBoxOpener.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/screen/ScreenButton.h"
#include "view/camera/MCamera.h"

namespace {

struct IceCreamStand : testing::Test {
    // Stands before the members below, because their initialisers call Get, which looks into this
    // park.
    GrownPark park{1, 0};
    HEMainScreen& screen = Get<MUI>().GetWindow<HEMainScreen>();
    MHybridEvent& event = Get<MHybridEvent>();

    template <class T>
    T& Get() {
        return park.CurrentLevel().In().container.Get<T>();
    }
    IceCreamStand() {
        event.Timer().ForceStateForDebug(ChallengeEventState::Active);
        Get<QueuedEventsController>().AbandonAllEvents(); // much is new in such a park
        Open();
    }
    void Open() {
        Get<QueuedEventsController>().Mediator.AddToExceptions<HEMainScreen>(1);
        Get<MUI>().ShowWindowByFade<HEMainScreen>();
    }
    // Tops up the balance by the difference between the overall price of the given number of steps
    // and what is converted so far. So it can be called again with a higher number: Reach(2) after
    // Reach(1) adds the price of the second step alone. The steps are reached, not taken.
    void Reach(int steps) {
        event.Progress().IncreaseSavedAmount(event.Config().AmountToUnlockOverall(steps - 1) -
                                             event.Progress().ConvertedAmountUI().Get());
        while (event.Convert())
            ;
        event.Progress().SyncUI(); // the icons have landed
    }
    void ShowFewSideBySide() { screen.Page()._recordsParent->Owner().Find<Grid>()->_columns = 2; } // so that it scrolls
    // The index is -1 while no step is taken, so this gives the number of steps taken.
    int Taken() { return event.Progress().LastCompletedStepIndex().Get() + 1; }
    bool IsParkDrawn() { return Get<MCamera>().WorldCamera().IsEnabled(); }
};

TEST_F(IceCreamStand, HidesTheParkOnlyWhileItIsOpen) {
    EXPECT_TRUE(IsParkDrawn());
    // Short enough that the screen is still fading in, so the close button meets a half-opened
    // window and the park has to stay drawn.
    park.Run(0.2);
    screen.CloseByButton(); // it was still coming
    park.Run(1);
    EXPECT_FALSE(screen.IsOpened.Get());
    EXPECT_TRUE(IsParkDrawn());
    Open();
    park.Run(1);
    EXPECT_FALSE(IsParkDrawn());
    EXPECT_TRUE(event.IsLookedAt.Get());
    screen.CloseByButton();
    park.Run(1);
    EXPECT_TRUE(IsParkDrawn());
}

TEST_F(IceCreamStand, CountsToTheNextStepUntilAllAreReached) {
    park.Run(1);
    const HEScreenPage& page = screen.Page();
    HybridEventProgress& progress = event.Progress();
    progress.IncreaseSavedAmount(event.Config().Capacity());
    EXPECT_TRUE(event.Convert());
    progress.SyncUI(); // the icon has landed
    EXPECT_EQ(page._barDescription->Text(), "0/3");
    while (event.Convert())
        ;
    // The whole balance is converted by now, but the bar follows what has landed, so it goes away
    // after SyncUI.
    EXPECT_TRUE(page._bar->IsActive()) << "icons are still flying";
    progress.SyncUI();
    EXPECT_FALSE(page._bar->IsActive());
    EXPECT_FALSE(page.ConvertButton().Owner().IsActive());
    EXPECT_EQ(progress.SavedAmount().Get(), 0);
}

TEST_F(IceCreamStand, PagesChangeOnlyByTheButton) {
    park.Run(1);
    event.Progress().IncreaseSavedAmount(40);
    const HEScreenPage& page = screen.Page();
    Button& serve = page.ConvertButton().Button();
    serve.PointerDown.Raise();
    park.Run(6);
    serve.PointerUp.Raise();
    // Held for six seconds, the button converts again and again, and it stops at level 8 because
    // steps 0 to 7 fill the first page.
    EXPECT_EQ(event.Progress().EventLevel().Get(), 8);
    EXPECT_FALSE(serve.Owner().IsActive()) << "the next step stands on the next page";
    event.Progress().SyncUI();
    for (int step = 0; step < 8; ++step) {
        EXPECT_EQ(page.Record(step).Step(), step);
        page.Record(step).FreeButton().Click();
        park.Run(0.1);
    }
    EXPECT_EQ(Taken(), 8);
    EXPECT_EQ(page.Record(0).Step(), 0) << "it stays where it is";
    page._nextPageButton->Click();
    EXPECT_EQ(page.Record(8).Step(), 8);
    EXPECT_TRUE(serve.Owner().IsActive());
    page._nextPageButton->Click();
    EXPECT_FALSE(page._nextPageButton->IsActive()) << "there is none after the last";
}

TEST_F(IceCreamStand, AListWithoutAnythingToTakeBeginsAtItsTop) {
    ShowFewSideBySide();
    park.Run(1);
    screen.CloseByButton();
    park.Run(1);
    Reach(7); // the eighth one stands below the list
    // The seven reached steps are taken here, so on opening there is no prize that the list would
    // have to scroll to.
    while (event.Claim())
        ;
    Open();
    park.Run(1);
    EXPECT_TRUE(screen.IsOpened.Get());
    EXPECT_EQ(screen.Page()._scrollRect->NormalizedPosition(), 1);
}

TEST_F(IceCreamStand, InAnyShapeOfTheWindowItShowsTheStepThatIsDue) {
    ShowFewSideBySide();
    Reach(6);
    // Six steps are reached and 0 to 3 are taken, which leaves step 4 as the one that is due.
    for (int step = 0; step < 4; ++step) event.Claim();
    park.Run(1);
    const HEScreenPage& page = screen.Page();
    for (const Vec2 size : {Vec2(1200, 700), Vec2(1080, 1920)}) {
        park.game->process.screen.Size.Set(size);
        park.Run(0.5);
        const Vec2 due = page.Record(4).Owner().Find<Rect>()->MiddleOnScreen();
        EXPECT_TRUE(page._scrollRect->Owner().Find<Rect>()->Contains(due)) << size.x;
    }
}

TEST_F(IceCreamStand, ItsButtonCountsTheIceCreamOfAStarAsItLands) {
    park.Run(1);
    screen.CloseByButton();
    park.Run(1);
    const BuildingComponent& slide = *park.CurrentLevel().Buildings.at(StationType::Slide)->BuildingComponent;
    slide.UpgradeUI->Popup->Open();
    const Label& amount =
        Get<MUI>().GetWindow<GameScreen>().Button("IceCream").Owner().FindBelow<HybridEventBalanceLabel>()->Label();
    slide.EventStarReceived.Raise();
    EXPECT_EQ(event.Progress().SavedAmount().Get(), 3) << "it is the player's at once";
    // Takes in a text when it differs from the last one. Over 150 runs of 0.02 seconds, three
    // seconds in all, a number that is skipped or comes back would therefore show in the list.
    std::vector<std::string> shown{amount.Text()};
    for (int i = 0; i < 150; ++i) {
        park.Run(0.02);
        if (amount.Text() != shown.back()) shown.push_back(amount.Text());
    }
    EXPECT_THAT(shown, testing::ElementsAre("0", "1", "2", "3"));
}

TEST_F(IceCreamStand, AStepCanBeTakenOnceItsLockHasOpenedOrTheStandIsOpenedAnew) {
    park.Run(1);
    Reach(1);
    screen.Page().Record(0).FreeButton().Click();
    EXPECT_EQ(Taken(), 0);
    park.Run(2.5);
    screen.Page().Record(0).FreeButton().Click();
    EXPECT_EQ(Taken(), 1);
    Reach(2);
    park.Run(0.8);
    // Closed 0.8 seconds after the step was reached; once the screen is opened anew, the click
    // counts with no time run in between.
    screen.CloseByButton();
    park.Run(0.5);
    Open();
    screen.Page().Record(1).FreeButton().Click();
    EXPECT_EQ(Taken(), 2);
}

TEST_F(IceCreamStand, ABoxOpensAsItIsTaken) {
    park.Run(1);
    Reach(7); // the sixth one brings a box
    park.Run(2.5);
    const Reactive<bool>& isOpening = Get<LootBoxOpener>().IsBusy;
    for (int step = 0; step < 6; ++step) {
        // Asked before the click, so steps 0 to 4 are shown to open nothing, and the sixth one,
        // step 5, is what starts the opening.
        EXPECT_FALSE(isOpening.Get());
        screen.Page().Record(step).FreeButton().Click();
    }
    EXPECT_TRUE(isOpening.Get());
}

TEST_F(IceCreamStand, AHeldFingerTakesOnePrizeAndOneThatHasToWaitSaysWhy) {
    park.Run(1);
    Reach(7);
    const HEScreenPage& page = screen.Page();
    page.Record(0).FreeButton().PointerDown.Raise();
    park.Run(2);
    page.Record(0).FreeButton().Click();
    EXPECT_EQ(Taken(), 1);
    HEStepRecord& other = page.Record(3);
    // Step 0 is taken, so step 1 is next, which the label calls prize 2 because it counts from
    // one; step 3 has to wait for it.
    Get<WidgetTouches>().Tapped.Raise(&other.FreeButton());
    EXPECT_EQ(Taken(), 1);
    EXPECT_EQ(other.Label(), "Collect prize 2 first");
}

} // namespace
