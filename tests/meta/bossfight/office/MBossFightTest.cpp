#include "meta/bossfight/office/MBossFight.h"

#include <gtest/gtest.h>

#include "meta/VisitedStreet.h"
#include "meta/bossfight/window/BossFightScreen.h"
#include "meta/bossfight/window/BossScreen.h"
#include "meta/running/IdleRunningProgress.h"

namespace {

struct MBossFightTest : VisitedStreet {
    MetaInventory::Card idea = Get<MetaInventory>().AddItem(Get<MetaConfig>().Cards().front());

    void Meet() { // the next Big Fish
        Dash(9);
        park.Run(12);
        DashButton().Click();
        park.Run(5);
        ASSERT_TRUE(Screen().IsOpened.Get());
    }
    void Pitch() {
        Screen().CardClicked.Raise(idea);
        Screen().FightButton().Click();
        park.Run(4);
    }
    template <class T>
    void TapAway() {
        ASSERT_TRUE(Window<T>().IsOpened.Get());
        Window<T>()._closeBack->Click();
        park.Run(2);
    }
    BossFightScreen& Screen() { return Window<BossFightScreen>(); }
    int Run() { return Get<IdleRunningProgress>().CurrentLevel().Get(); }
};

TEST_F(MBossFightTest, WhoConvincesHimGetsTheRewardAndRunsOn) {
    Meet();
    Screen().FightButton().Click();
    park.Run(1);
    EXPECT_EQ(Run(), 0) << "nothing lies on his desk";
    Pitch();
    EXPECT_EQ(Run(), 1);
    EXPECT_EQ(Get<GameStats>().BusinessBooks.Get(), 0) << "it is being shown";
    TapAway<BossWinScreen>();
    EXPECT_EQ(Get<GameStats>().BusinessBooks.Get(), 1);
    TapAway<BossChapterScreen>();
    EXPECT_TRUE(Window<IdleRunningScreen>().IsOpened.Get());

    Meet();
    Pitch();
    TapAway<BossLoseScreen>();
    EXPECT_EQ(Run(), 1) << "the second one wants more";
    EXPECT_TRUE(DashButton().IsUsable()) << "he can try again";
}

} // namespace
