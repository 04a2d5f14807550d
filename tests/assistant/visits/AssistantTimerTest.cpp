/*
 * Steps AssistantTimer through a visit and checks the time left after pauses, clock changes and
 * restarts. Play advances the scenes and the timer together; Return restarts the process at
 * another moment and lets a new timer restore itself. Some states run out by themselves, while
 * Available lasts until StartActiveTimer is called and WalkingBack until StartWaitingTimer is.
 */
#include "assistant/visits/AssistantTimer.h"

#include "assistant/AssistantRules.h"

using enum AssistantState;

namespace {

struct AssistantTimerTest : testing::Test, AssistantRules {
    std::unique_ptr<Container> park;
    AssistantTimer* timer = nullptr;

    AssistantTimerTest() { Open(); }
    void Open() {
        park = std::make_unique<Container>(&process->container);
        MakeService<AssistantTimer>(*park);
        timer = &park->Get<AssistantTimer>();
        timer->Restore();
    }
    void Return(double secondsAway) {
        // The moment is taken from the old process and set on the clock before Open, since Restore
        // has to see the new time.
        const Instant then = process->clock.Now() + std::chrono::milliseconds(std::lround(secondsAway * 1000));
        park.reset();
        Restart();
        process->clock.StartAt(then, std::chrono::minutes(0));
        Open();
    }
    void Play(double seconds) {
        for (long i = 0; i < std::lround(seconds * Clock::StepsPerSecond); ++i) {
            process->scenes.Step();
            timer->Step(false);
        }
    }
    AssistantState Now() const { return timer->State.Get(); }
    void Employ() {
        Play(8);
        // A failed ASSERT leaves only this helper, and the calling test goes on. Eight seconds are
        // enough only after the short first wait, not after a full break of 600.
        ASSERT_EQ(Now(), Available);
        timer->StartActiveTimer();
    }
    void SetClock(int hours) { process->clock.Shift(std::chrono::hours(hours)); }
};

TEST_F(AssistantTimerTest, AVisitGoesRoundByItself) {
    EXPECT_EQ(Now(), NotAvailable);
    Play(1.2);
    EXPECT_EQ(Now(), Animating);
    Play(4.7);
    EXPECT_EQ(Now(), Animating);
    Play(0.2);
    EXPECT_EQ(Now(), Available);
    Play(2000);
    EXPECT_EQ(Now(), Available) << "he waits to be asked";
    timer->StartActiveTimer();
    Play(299.8);
    EXPECT_EQ(Now(), Used);
    Play(0.4);
    EXPECT_EQ(Now(), WalkingBack);
    Play(100);
    EXPECT_EQ(Now(), WalkingBack) << "he says when he is there";
    timer->StartWaitingTimer();
    Play(59.8);
    EXPECT_EQ(Now(), AwaitingRestart);
    Play(0.4);
    EXPECT_EQ(Now(), NotAvailable);
    Play(599);
    EXPECT_EQ(Now(), NotAvailable);
    Play(2);
    EXPECT_EQ(Now(), Animating);
}

TEST_F(AssistantTimerTest, AfterTimeAwayHeIsWhereHeWouldBe) {
    struct Case {
        double played, away;
        int clockHours;
        AssistantState state;
        float left;
    };
    // Work lasts 300 seconds and the break 600. After 100 played, 50 away leave 150 of the work;
    // 400 away pass its end by 200 and leave 400 of the break; 5000 away leave a single second. A
    // clock that went back gives the whole 300 or 600 again.
    for (const auto& [played, away, clockHours, state, left] :
         {Case{100, 50, 0, ForceSpawn, 150}, Case{100, 400, 0, NotAvailable, 400}, Case{100, 5000, 0, NotAvailable, 1},
          Case{100, 0, -1, ForceSpawn, 300}, Case{100, 0, 3, NotAvailable, 1}, Case{310, 0, 0, NotAvailable, 590},
          Case{310, 0, -1, NotAvailable, 600}}) {
        SCOPED_TRACE(testing::Message() << played << " s at work, " << away << " away, clock " << clockHours);
        Employ();
        Play(played);
        Return(away + clockHours * 3600);
        EXPECT_EQ(Now(), state);
        // After ForceSpawn the work has to be started before its time can be read, hence the
        // comma; in NotAvailable the same call tells what is left of the break.
        EXPECT_NEAR(timer->State.Get() == ForceSpawn ? (timer->StartActiveTimer(), timer->UsedTimeLeft())
                                                     : timer->UsedTimeLeft(),
                    left, 1.1f);
        // Returning with this at 0 makes the next wait short, so that Employ can reach Available
        // in the next case.
        Prefs().SetInt("AssistantCooldownType", 0);
        Return(0);
    }
}

TEST_F(AssistantTimerTest, ClockAndAdsInTheMiddleOfPlayChangeNothing) {
    Employ();
    Play(100);
    SetClock(-2);
    Play(1);
    EXPECT_NEAR(timer->UsedTimeLeft(), 199, 0.1);

    process->clock.TimeScale = 0; // an ad of somebody else
    Play(30);
    process->clock.TimeScale = 1;
    Play(1);
    EXPECT_NEAR(timer->UsedTimeLeft(), 198, 0.1);
    Return(8);
    // He has to be started again after the restart. Of the 198 seconds, the 8 away are gone.
    timer->StartActiveTimer();
    EXPECT_NEAR(timer->UsedTimeLeft(), 190, 1.1) << "also after a restart";

    timer->EndAssistantEarly();
    timer->StartWaitingTimer();
    process->clock.TimeScale = 0; // the ad for which he stays
    Play(20);
    // He is asked to stay while time stands still. Neither the 20 seconds before this nor the 10
    // after it may be taken from the new 300, only the one played at the end.
    timer->StartActiveTimer();
    Play(10);
    process->clock.TimeScale = 1;
    Play(1);
    EXPECT_NEAR(timer->UsedTimeLeft(), 299, 0.1) << "five whole minutes, from when they can be seen";
}

} // namespace
