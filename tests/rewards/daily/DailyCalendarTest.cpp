#include "rewards/daily/DailyCalendar.h"

#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "park/screen/GameScreen.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "rewards/daily/window/DailyRewardButton.h"
#include "rewards/daily/window/DailyRewardPanel.h"
#include "rewards/daily/window/DailyRewardPopup.h"
#include "rewards/daily/window/GiftCard.h"
#include "rewards/playtime/PlaytimeRewards.h"
#include "support/EachWrite.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/screen/ScreenButton.h"

namespace {

using namespace std::chrono_literals;

struct DailyCalendarTest : testing::Test, TestPark {
    Container& services = scene->container;
    MUI& ui = services.Get<MUI>();
    DailyCalendar& calendar = services.Get<DailyCalendar>();
    DailyRewardPopup& popup = ui.GetWindow<DailyRewardPopup>();
    Object& button = ui.GetWindow<GameScreen>().Button("DailyRewards").Owner();

    int Gems() { return Get<GameStats>().HardBalance().Get(); }
    std::string Belongings(const PrefsManager& saved) const {
        std::string all = fmt::format("{}|", saved.GetInt("GS_Tickets"));
        for (const char* key :
             {"GS_ApplovinGUID", "BoostersSave", "InventoryItems", "Pref_Loot_Box_Inventory_new_since_2_24",
              "Pref_Loot_Box_Temporary_Inventory_new_since_2_24"})
            all += saved.GetString(key) + "|";
        return all;
    }
};

TEST_F(DailyCalendarTest, PaysTheNextDayHoweverLongThePlayerWasAway) {
    process->clock.StartAt(std::chrono::sys_days{2026y / 3 / 5} + 23h + 59min, 0min);
    Open();
    static constexpr int After[] = {5,  5,  15, 15, 30, 30,  55, 55,
                                    70, 70, 70, 90, 90, 130, 135}; // then from the first on
    auto away = 2min;                                              // after the first one: it is another day
    for (const int gems : After) {
        EXPECT_TRUE(calendar.Collect(1));
        EXPECT_FALSE(calendar.Collect(1));
        EXPECT_EQ(Gems(), gems);
        process->clock.Shift(std::exchange(away, gems == 5 ? 24h * 7 : 24h));
    }
    EXPECT_EQ(Prefs().GetInt("LastDailyRewardIndex"), 0);
}

TEST_F(DailyCalendarTest, AClockThatWasFarAheadLocksNoGift) {
    Open();
    process->clock.Shift(24h * 400);
    EXPECT_TRUE(calendar.Collect(1));
    process->clock.Shift(-24h * 400);
    EXPECT_TRUE(calendar.Collect(1));
    process->clock.Shift(24h);
    EXPECT_TRUE(calendar.Collect(1));
    process->clock.Shift(-24h);
    EXPECT_FALSE(calendar.Collect(1)); // who only sets it back over midnight waits
}

TEST_F(DailyCalendarTest, KilledAtAnyMomentOfAClaimItIsThereOnceOrCanStillBeTaken) {
    Open();
    for (std::size_t day = 0; day < calendar._days.size(); ++day) {
        const std::string before = Belongings(Prefs());
        const int claimedBefore = Prefs().GetInt("LastDailyRewardIndex", -1);
        const EachWrite writes(profile);
        ASSERT_TRUE(calendar.Collect(2));
        const std::string after = Belongings(Prefs());
        EXPECT_NE(before, after);
        const int count = writes.Look([&](const PrefsManager& saved) {
            const bool isClaimed = saved.GetInt("LastDailyRewardIndex", -1) != claimedBefore;
            EXPECT_EQ(Belongings(saved), isClaimed ? after : before) << "day " << day + 1;
        });
        EXPECT_GE(count, 1);
        process->clock.Shift(24h);
    }
}

TEST_F(DailyCalendarTest, TheButtonComesWithSixStarsAndShowsOnceWhatItLeadsTo) {
    Open();
    game->StarsAmountInitialized.Set(true);
    game->LevelStarsAmount.Set(5);
    Pass(1);
    EXPECT_FALSE(button.IsActiveItself());
    game->LevelStarsAmount.Set(6);
    ASSERT_GE(Until([this] { return popup.IsOpened.Get(); }, 30), 0);
    EXPECT_TRUE(button.IsActiveItself());
    popup.CloseByFade();
    game->LevelStarsAmount.Set(7);
    Pass(5);
    EXPECT_FALSE(popup.IsOpened.Get());
}

// Most players are gone before a gift for playing on, and a break begins its time anew.
TEST_F(DailyCalendarTest, TheButtonPromisesTomorrowUntilAGiftForPlayingOnIsNear) {
    process->clock.StartAt(std::chrono::sys_days{2026y / 3 / 5} + 12h, 0min);
    game->LevelStarsAmount.Set(6);
    Open();
    game->StarsAmountInitialized.Set(true);
    calendar.Collect(1);
    const Label& promise = *button.Find<DailyRewardButton>()->_status;
    const auto& playtime = services.Get<PlaytimeRewards>();
    Until([&] { return playtime.SecondsToNext() < 310; }, 900);
    EXPECT_EQ(promise.Text(), "11h 50m");
    Until([&] { return playtime.SecondsToNext() < 290; }, 900);
    EXPECT_EQ(promise.Text(), "4m 50s");
}

TEST_F(DailyCalendarTest, TheWindowTakesDoubleForAnAdOnlyAndGoesOnAtMidnight) {
    Open();
    game->StarsAmountInitialized.Set(true);
    popup.ContinueOpen();
    DailyRewardPanel& page = popup.DailyGiftPanel();
    page.SetRewardAvailable();
    popup.OpenDailyPanel();
    Pass(0.1);
    page._collectX2Button->SetFree(true); // as who owns the large offer has it
    page._collectX2Button->Button().Click();
    EXPECT_EQ(Gems(), 10);
    Pass(0.1);
    EXPECT_FALSE(page._collectButton->Owner().IsActive());
    EXPECT_EQ(page._lockedTimer->Text().empty(), false);
    process->clock.Shift(24h);
    Pass(0.1);
    EXPECT_TRUE(page._collectButton->Owner().IsActive());
    popup.Close();
    EXPECT_TRUE(page.RewardAvailable.Get());
}

TEST_F(DailyCalendarTest, AfterTheLastGiftOfAWeekItsPageTurnsToTheNext) {
    Open();
    for (int day = 1; day < 7; ++day) {
        calendar.Collect(1);
        process->clock.Shift(24h);
    }
    game->StarsAmountInitialized.Set(true);
    popup.ContinueOpen();
    DailyRewardPanel& page = popup.DailyGiftPanel();
    page.SetRewardAvailable();
    popup.OpenDailyPanel();
    const GiftCard &first = *page._dailyRewardItems.front(), &last = *page._dailyRewardItems.back();
    EXPECT_EQ(last._title->Text(), "Day 7");
    page._collectButton->Click();
    EXPECT_TRUE(last._collectedView->IsActive());
    Pass(3);
    EXPECT_EQ(first._title->Text(), "Tomorrow");
    EXPECT_EQ(last._title->Text(), "Day 14");
    EXPECT_FALSE(last._collectedView->IsActive());
}

} // namespace
