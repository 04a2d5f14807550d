#include "events/icecream/window/HEMainScreen.h"

#include <gtest/gtest.h>

#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "economy/buying/HoldableBuyButton.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "events/icecream/MHybridEvent.h"
#include "events/icecream/track/HEScreenPage.h"
#include "park/levels/Level.h"
#include "rewards/boxes/LootBoxInventory.h"
#include "rewards/boxes/opening/LootBoxOpener.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/camera/MCamera.h"

namespace {

struct IceCreamStand : testing::Test {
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
    void Reach(int steps) {
        event.Progress().IncreaseSavedAmount(event.Config().AmountToUnlockOverall(steps - 1) -
                                             event.Progress().ConvertedAmountUI().Get());
        while (event.Convert())
            ;
        event.Progress().SyncUI(); // the icons have landed
    }
    int Taken() { return event.Progress().LastCompletedStepIndex().Get() + 1; }
    Vec2 TakeButton(int step) { return screen.Page().Record(step).FreeButton().Owner().Find<Rect>()->MiddleOnScreen(); }
    bool IsParkDrawn() { return Get<MCamera>().WorldCamera().IsEnabled(); }
};

TEST_F(IceCreamStand, HidesTheParkOnlyWhileItIsOpen) {
    EXPECT_TRUE(IsParkDrawn());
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
    EXPECT_TRUE(page._bar->IsActive()) << "icons are still flying";
    progress.SyncUI();
    EXPECT_FALSE(page._bar->IsActive());
    EXPECT_FALSE(page.ConvertButton().Owner().IsActive());
    EXPECT_EQ(progress.SavedAmount().Get(), 0);
}

TEST_F(IceCreamStand, LeadsFromPageToPage) {
    park.Run(1);
    event.Progress().IncreaseSavedAmount(40);
    const HEScreenPage& page = screen.Page();
    Button& serve = page.ConvertButton().Button();
    serve.PointerDown.Raise();
    park.Run(6);
    serve.PointerUp.Raise();
    park.Run(1);
    EXPECT_EQ(event.Progress().SavedAmount().Get(), 0);
    EXPECT_EQ(event.Progress().EventLevelUI().Get(), 8);
    EXPECT_TRUE(serve.Owner().IsActive()) << "who collects here goes on serving";
    for (int step = 0; step < 8; ++step) {
        EXPECT_EQ(page.Record(step).Step(), step);
        page.Record(step).FreeButton().Click();
        park.Run(0.1);
    }
    EXPECT_EQ(event.Progress().LastCompletedStepIndex().Get(), 7);
    EXPECT_EQ(page.Record(8).Step(), 8);
    EXPECT_TRUE(serve.Owner().IsActive());
}

TEST_F(IceCreamStand, AHeldFingerTakesAllAndTheirBoxesOpenAfterwards) {
    park.Run(1);
    Reach(13); // the last one brings the third box
    const Reactive<bool>& isOpening = Get<LootBoxOpener>().IsBusy;
    const int boxes = Get<LootBoxInventory>().LootBoxAmount();
    screen.Page().Record(0).FreeButton().PointerDown.Raise();
    int before = 0;
    for (int i = 0; i < 100 && !isOpening.Get(); ++i, park.Run(0.05)) before = Taken();
    EXPECT_GE(before, 12);
    EXPECT_EQ(Taken(), 13);
    EXPECT_TRUE(isOpening.Get());
    EXPECT_EQ(Get<LootBoxOpener>().LeftAmount(), 2);
    EXPECT_EQ(Get<LootBoxInventory>().LootBoxAmount(), boxes + 2);

    park.game->process.touches.Add({0, TouchPhase::Up, {}});
    park.Run(0.1);
    Reach(14);
    park.Run(1);
    EXPECT_EQ(Taken(), 13) << "the finger is gone";
}

TEST_F(IceCreamStand, ABoxDoesNotWaitForWhoTakesNoMore) {
    park.Run(1);
    Reach(7); // the sixth one brings a box
    for (int step = 0; step < 6; ++step) screen.Page().Record(step).FreeButton().Click();
    park.Run(1);
    EXPECT_FALSE(Get<LootBoxOpener>().IsBusy.Get());
    park.Run(2);
    EXPECT_TRUE(Get<LootBoxOpener>().IsBusy.Get());
}

TEST_F(IceCreamStand, TheNextOneComesUnderTheFinger) {
    park.Run(1);
    Reach(7);
    const HEScreenPage& page = screen.Page();
    page.Record(0).FreeButton().Click();
    const Vec2 finger = TakeButton(1);
    page.Record(1).FreeButton().Click();
    EXPECT_LT(glm::distance(TakeButton(2), finger), 1);
    const Vec2 other = TakeButton(3);
    page.Record(3).FreeButton().PointerUp.Raise(); // it's not its turn
    EXPECT_EQ(Taken(), 2);
    EXPECT_LT(glm::distance(TakeButton(2), other), 1);
}

} // namespace
