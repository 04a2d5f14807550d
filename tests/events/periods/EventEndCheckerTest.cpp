/*
 * Checks that the action ending a period runs at once while the window is closed, and otherwise
 * waits until it closes and then runs one time.
 */
#include "events/periods/EventEndChecker.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

struct EventEndCheckerTest : testing::Test {
    EventEndChecker::Action Note(int what) {
        return [this, what] { ended.push_back(what); };
    }
    Reactive<bool> isWindowOpen;
    Subscriptions lifetime;
    EventEndChecker checker{isWindowOpen, lifetime};
    std::vector<int> ended;
};

TEST_F(EventEndCheckerTest, EndsAPeriodAtOnceOrWhenTheWindowCloses) {
    checker.CheckAndInvoke(Note(1), true);
    EXPECT_THAT(ended, ElementsAre(1));

    isWindowOpen.Set(true);
    checker.CheckAndInvoke(Note(2), true);
    checker.CheckAndInvoke(Note(3), true); // in its place
    // With true an action replaces the one that waits, with false it joins it, so 3 and 4 run and
    // 2 is gone.
    checker.CheckAndInvoke(Note(4), false);
    EXPECT_THAT(ended, ElementsAre(1));
    EXPECT_FALSE(checker.IsEmpty());

    isWindowOpen.Set(false);
    isWindowOpen.Set(true);
    isWindowOpen.Set(false);
    EXPECT_THAT(ended, ElementsAre(1, 3, 4));
}

TEST_F(EventEndCheckerTest, DropsWhatItIsGivenWhileLocked) {
    isWindowOpen.Set(true);
    checker.CheckAndInvoke(Note(1), true);
    checker.Lock();
    checker.CheckAndInvoke(Note(2), true);
    isWindowOpen.Set(false);
    // Action 1 waited before the lock and 2 came during it; both are lost, and unlocking does not
    // bring them back.
    EXPECT_THAT(ended, IsEmpty());

    checker.Unlock();
    checker.CheckAndInvoke(Note(3), true);
    EXPECT_THAT(ended, ElementsAre(3));
}
