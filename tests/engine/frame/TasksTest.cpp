/*
 * Runs coroutine tasks step by step and reads what they did from a string they append to. A step
 * advances the clock first and the tasks after it, so a wait is measured against the new time;
 * sixty steps make one second of game time. A cancelled task ends when it would next go on: in a
 * step, or in the raise of the signal it listens to.
 */
#include "engine/frame/Tasks.h"

#include <gtest/gtest.h>

#include "engine/frame/Clock.h"

namespace {

struct TasksTest : testing::Test {
    Clock clock;
    Tasks tasks{clock};
    CancelSource life;
    std::string story;

    void Steps(int count) {
        for (int i = 0; i < count; ++i) {
            clock.Advance();
            tasks.Step();
        }
    }
};

// Lives in the coroutine's frame, so "gone" marks the moment that frame is left. "done gone " is a
// task that finished, a bare "gone " one that was cut off at its co_await.
struct Farewell {
    std::string& story;
    ~Farewell() { story += "gone "; }
};

Task<> WaitFor(std::string& story, Seconds wait) {
    const Farewell farewell{story};
    co_await wait;
    story += "done ";
}

TEST_F(TasksTest, AConditionThatHoldsAlreadyStillGivesUpTheStep) {
    const auto wait = [](std::string& story) -> Task<> {
        co_await Until{[] { return true; }};
        story += "on ";
        co_await Until{[] { return true; }};
        story += "on ";
    };
    tasks.Start("wait", life.Token(), wait(story));
    EXPECT_EQ(story, "");
    Steps(1);
    EXPECT_EQ(story, "on ");
    Steps(1);
    EXPECT_EQ(story, "on on ");
}

TEST_F(TasksTest, GameTimeStandsStillWithTheTimeScale) {
    tasks.Start("wait", life.Token(), WaitFor(story, Seconds{1}));
    clock.TimeScale = 0;
    Steps(300);
    EXPECT_EQ(story, "");
    clock.TimeScale = 1;
    // These are 59/60 of a second; the 300 steps before them count for nothing at a scale of 0.
    Steps(59);
    EXPECT_EQ(story, "");
    Steps(1);
    EXPECT_EQ(story, "done gone ");
}

TEST_F(TasksTest, CancelledItEndsSilentlyAtItsNextTurn) {
    const StartedTask started = tasks.Start("wait", life.Token(), WaitFor(story, Seconds{1}));
    life.Cancel();
    EXPECT_EQ(story, "");
    Steps(1);
    EXPECT_EQ(story, "gone ");
    EXPECT_EQ(started.HowItWent(), TaskOutcome::Cancelled);
    EXPECT_EQ(tasks.Count(), 0u);
}

Task<int> Doubled(int value) {
    co_await Frames{1};
    co_return value * 2;
}

TEST_F(TasksTest, AnAwaitedTaskGoesOnInsideTheCallThatEndsIt) {
    const auto sum = [](std::string& story) -> Task<> {
        const int two = co_await Doubled(1);
        story += std::to_string(co_await Doubled(two));
    };
    tasks.Start("sum", life.Token(), sum(story));
    // Doubled(1) ends in the first step and Doubled(2) in the second. Two steps suffice because
    // the outer task goes on within the step that ends the inner one.
    Steps(2);
    EXPECT_EQ(story, "4");
}

TEST_F(TasksTest, ASignalIsWaitedForOnce) {
    Signal<int> signal;
    const auto listen = [](std::string& story, Signal<int>& from) -> Task<> {
        story += std::to_string(co_await Next(from));
        story += std::to_string(co_await Next(from));
    };
    tasks.Start("listen", life.Token(), listen(story, signal));
    // No step is needed before this: Start has already run the task up to its first Next.
    signal.Raise(1);
    EXPECT_EQ(story, "1");
    // The second Next was reached inside the raise of 1 yet did not take that value, or the story
    // would be "11". The raise of 3 finds nobody listening.
    signal.Raise(2);
    signal.Raise(3);
    EXPECT_EQ(story, "12");
}

TEST_F(TasksTest, ACancelledTaskEndsWhoWaitsForItButNotWhoAsksHowItWent) {
    // Derived from `life`, so cancelling it leaves `follow` and `ask`, which hold tokens of `life`
    // itself, uncancelled. What ends `follow` is that it awaits a cancelled task.
    CancelSource own(life.Token());
    const StartedTask started = tasks.Start("wait", own.Token(), WaitFor(story, Seconds{1}));
    const auto follow = [](std::string& story, StartedTask other) -> Task<> {
        const Farewell farewell{story};
        co_await other;
        story += "never ";
    };
    const auto ask = [](std::string& story, StartedTask other) -> Task<> {
        if (co_await other.Outcome() == TaskOutcome::Cancelled) story += "cancelled ";
    };
    tasks.Start("follow", life.Token(), follow(story, started));
    tasks.Start("ask", life.Token(), ask(story, started));
    own.Cancel();
    Steps(1);
    EXPECT_EQ(story, "gone gone cancelled ");
    EXPECT_EQ(tasks.Count(), 0u);
}

TEST_F(TasksTest, CancelledWhileItListensItEndsWithTheNextRaise) {
    Signal<> signal;
    const auto listen = [](std::string& story, Signal<>& from) -> Task<> {
        const Farewell farewell{story};
        co_await Next(from);
        story += "never ";
    };
    const StartedTask started = tasks.Start("listen", life.Token(), listen(story, signal));
    life.Cancel();
    signal.Raise();
    EXPECT_EQ(story, "gone ");
    EXPECT_EQ(started.HowItWent(), TaskOutcome::Cancelled);
}

TEST_F(TasksTest, AFailureStopsNothingElse) {
    const auto fail = [](std::string&) -> Task<> {
        co_await Frames{1};
        throw std::runtime_error("on purpose");
    };
    const auto failToWait = [](std::string&) -> Task<> {
        // Here the condition throws, not the body, and the exception must still end as this task's
        // failure.
        co_await Until{[]() -> bool { throw std::runtime_error("on purpose"); }};
    };
    const StartedTask failed = tasks.Start("fail", life.Token(), fail(story));
    const StartedTask failedToWait = tasks.Start("fail to wait", life.Token(), failToWait(story));
    tasks.Start("wait", life.Token(), WaitFor(story, Seconds{0}));
    Steps(1);
    EXPECT_EQ(failed.HowItWent(), TaskOutcome::Failed);
    EXPECT_EQ(failedToWait.HowItWent(), TaskOutcome::Failed);
    EXPECT_EQ(story, "done gone ");
}

} // namespace
