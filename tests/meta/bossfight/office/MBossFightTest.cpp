#include "meta/bossfight/office/MBossFight.h"

#include <gtest/gtest.h>

#include "analytics/MAnalytics.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/world/models/Model.h"
#include "meta/VisitedStreet.h"
#include "meta/bossfight/office/WorldMetaCard.h"
#include "meta/bossfight/window/BossFightScreen.h"
#include "meta/bossfight/window/BossScreen.h"
#include "meta/running/IdleRunningProgress.h"
#include "support/LogLines.h"
#include "support/Reports.h"
#include "ui/elements/StandsOver.h"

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
    std::string Greeting() { return Screen()._speech->Owner().FindBelow<Label>()->Text(); }
    BossFightScreen& Screen() { return Window<BossFightScreen>(); }
    MBossFight& Office() { return dynamic_cast<MBossFight&>(*Street().Get<BossRunningController>().BossFight()); }
    int Run() { return Get<IdleRunningProgress>().CurrentLevel().Get(); }
};

TEST_F(MBossFightTest, WhoConvincesHimGetsTheRewardAndRunsOn) {
    const LogLines log(spdlog::level::debug);
    const auto asksForAdBreak = [&log] { return log.Has("Show inter meta_boss_win"); };
    Meet();
    EXPECT_EQ(Screen()._coefficientLabel->Text(), "+0%");
    const std::string greeting = Greeting();
    Screen().CloseByButton();
    park.Run(2);
    DashButton().Click();
    park.Run(5);
    EXPECT_EQ(Greeting(), greeting) << "he has heard nothing yet";
    int looks = 0;
    const Subscription looking = Office().AnimatedAtStart.Subscribe([&looks] { ++looks; });
    Screen().FightButton().Click();
    park.Run(1);
    EXPECT_EQ(Run(), 0) << "nothing lies on his desk";
    Pitch();
    EXPECT_EQ(Run(), 1);
    EXPECT_EQ(Get<GameStats>().BusinessBooks.Get(), 0) << "it is being shown";
    TapAway<BossWinScreen>();
    EXPECT_EQ(Get<GameStats>().BusinessBooks.Get(), 1);
    const auto& chapter = Window<BossChapterScreen>();
    EXPECT_EQ(chapter._oldIncomeLabel->Text() + " " + chapter._currentIncomeLabel->Text(), "103/h 109/h");
    TapAway<BossChapterScreen>();
    EXPECT_TRUE(Window<IdleRunningScreen>().IsOpened.Get());
    EXPECT_FALSE(asksForAdBreak()) << "the first one is all joy";

    Meet();
    EXPECT_EQ(looks, 1) << "he looks over who is new";
    Pitch();
    const auto& loss = Window<BossLoseScreen>();
    EXPECT_EQ(loss._strength->Text(), "50/120");
    EXPECT_EQ(loss._advice->Text(), everything.texts.Get("StrongerIdeas")) << "the run has paid for that";
    TapAway<BossLoseScreen>();
    EXPECT_EQ(Run(), 1) << "the second one wants more";
    EXPECT_TRUE(DashButton().IsUsable()) << "he can try again";
    Get<GameStats>().InvestCoins.Set(1000);
    while (Get<MetaInventory>().Upgrade(*idea)) continue;
    DashButton().Click();
    park.Run(5);
    EXPECT_EQ(looks, 1) << "he knows the player";
    EXPECT_EQ(Greeting(), everything.texts.Get("BigFishGreetsAgain"));
    Pitch();
    TakeReports(Get<MAnalytics>());
    Window<BossWinScreen>()._closeBack->Click();
    EXPECT_EQ(TakeReports(Get<MAnalytics>(), {"reward", "window_opened"}),
              (std::vector<std::string>{"reward boss_fight boss_fight gems 5 gems -1",
                                        "window_opened BossChapterScreen -1"}));
    park.Run(2);
    TapAway<BossChapterScreen>();
    EXPECT_EQ(Run(), 2);
    EXPECT_TRUE(asksForAdBreak());
}

TEST_F(MBossFightTest, HisStageIsToldOnceHisWindowIsThere) {
    TakeReports(Get<MAnalytics>());
    Street().Get<BossRunningController>().GoToBoss();
    EXPECT_EQ(TakeReports(Get<MAnalytics>(), {"dash_level_started", "window_opened"}),
              (std::vector<std::string>{"window_opened BossFight -1", "dash_level_started 1 2"}));
}

TEST_F(MBossFightTest, EnoughIsEnoughOnceTheBarIsFull) {
    Meet();
    const Object& enough = *Screen()._completedBossRequirement;
    Screen().CardClicked.Raise(idea);
    park.Run(0.5);
    EXPECT_FALSE(enough.IsActive());
    park.Run(0.2);
    EXPECT_TRUE(enough.IsActive());
    Screen().CardClicked.Raise(idea);
    EXPECT_FALSE(enough.IsActive()) << "at once";
    park.Run(1);
    EXPECT_FALSE(enough.IsActive());
}

TEST_F(MBossFightTest, AnIdeaThatIsPutBackQuicklyStandsOnItsCard) {
    Meet();
    const auto toyHeight = [this] {
        return Office().Owner().FindBelow<WorldMetaCard>()->_toy->Owner().LocalPosition().y;
    };
    Screen().CardClicked.Raise(idea);
    park.Run(1);
    const float stands = toyHeight();
    for (int i = 0; i < 2; ++i) {
        Screen().CardClicked.Raise(idea);
        park.Run(0.15); // the card is gone, while the toy still hops the second time
        Screen().CardClicked.Raise(idea);
        park.Run(0.15);
    }
    park.Run(1);
    EXPECT_EQ(toyHeight(), stands);
}

TEST_F(MBossFightTest, TapsThatAreMeantForHimLeaveWhatWasWonOnTheScreen) {
    Meet();
    Screen().CardClicked.Raise(idea);
    Screen().FightButton().Click();
    const auto& won = Window<BossWinScreen>();
    int taps = 0;
    while (!won.IsOpened.Get() || !won._go->IsActive()) {
        ASSERT_LT(++taps, 100);
        won._closeBack->Click();
        park.Run(0.1);
        if (won.IsOpened.Get()) EXPECT_FALSE(won.IsFadingAway());
    }
    TapAway<BossWinScreen>();
    EXPECT_TRUE(Window<BossChapterScreen>().IsOpened.Get());
}

TEST(BossFightScreen, WritesBothStrengthsInOneWay) {
    EXPECT_EQ(BossFightScreen::StrengthOf(117.99999, 118), "117/118") << "which doesn't convince him";
    EXPECT_EQ(BossFightScreen::StrengthOf(1894, 12300), "1.89K/12.3K");
}

} // namespace
