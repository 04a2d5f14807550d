/*
 * Plays rewarded ads from the daily, activity and shop windows and checks that a reward and its
 * counter reach the save together while the ad is still on the screen. The fixture opens the park
 * and initializes the ads before a button is touched. ExpectEarned clicks, compares the settings
 * before and after, and reads the profiles gathered meanwhile; the last test moves the clock a day
 * ahead in mid-ad instead. Both press the ad's own Close at the end, so the next window starts
 * without it.
 */
#include "engine/widgets/Button.h"
#include "engine/world/Application.h"
#include "monetisation/ads/MAds.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/shop/AdAttemptButton.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "rewards/daily/DailyCalendar.h"
#include "rewards/daily/window/DailyRewardPanel.h"
#include "rewards/daily/window/DailyRewardPopup.h"
#include "rewards/playtime/PlaytimeRewards.h"
#include "rewards/playtime/window/DailyActivityPanel.h"
#include "support/KilledMoments.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"

namespace {

struct WatchedAds : testing::Test, TestPark {
    MUI& ui = scene->container.Get<MUI>();

    WatchedAds() {
        Open();
        Get<MAds>().Initialize();
    }

    // Whoever leaves the game while the ad is over, but still on the screen, has what it gives, and not once more.
    void ExpectEarned(const std::string& count, const std::string& gift, const UIRewardedButton& button) {
        SCOPED_TRACE(count + " " + gift);
        // A failed ASSERT leaves this helper but not the test, which then goes on with the next
        // window.
        ASSERT_GE(Until([&] { return button.State() == RewardedButtonState::Ready && button.Button().IsUsable(); }), 0);
        // The default of -1 tells a key that was not yet written from index 0, so a first reward
        // (-1 to 0) counts as a change.
        const int counted = Prefs().GetInt(count, -1);
        const std::string had = Prefs().GetString(gift);
        // Click and wait both lie inside the callback, while Close is pressed after the checks:
        // what is found here can't come from closing the ad.
        const auto kills = ProfilesOfKillsWithin(profile, folder.path / count, [&] {
            button.Button().Click();
            Pass(5.1);
        });
        EXPECT_NE(Prefs().GetString(gift), had);
        EXPECT_NE(Prefs().GetInt(count, -1), counted);
        // With no profiles the loop below would pass without having compared anything.
        EXPECT_FALSE(kills.empty());
        for (const auto& killed : kills) {
            SaveStore store(killed, false);
            const PrefsManager saved(store);
            // Compares two changes, not two values: both moved or both untouched passes, a counter
            // that moved without its gems fails.
            EXPECT_EQ(saved.GetInt(count, -1) != counted, saved.GetString(gift) != had) << "both or none";
        }
        scene->Root().FindNamed("LocalAd")->FindNamed("Close")->Find<Button>()->Click();
        Pass(1);
    }
};

TEST_F(WatchedAds, GiveWhatTheyPromiseAtOnceAndInOneWrite) {
    auto& gifts = ui.GetWindow<DailyRewardPopup>();
    Pass(901);
    gifts.ContinueOpen();
    gifts.DailyGiftPanel().SetRewardAvailable();
    gifts.OpenDailyPanel();
    ExpectEarned("LastDailyRewardIndex", PrefKeys::HardValue, *gifts.DailyGiftPanel()._collectX2Button);
    gifts.OpenActivityPanel();
    ExpectEarned("activity_last_reward_index", PrefKeys::HardValue,
                 *gifts._activityPanel->Find<DailyActivityPanel>()->_collectX2Button);
    gifts.Close();

    auto& shop = ui.GetWindow<ShopWindow>();
    shop.ContinueOpen();
    ExpectEarned("SAGB_attempts_0", PrefKeys::HardValue, *shop.ShopTutorialButton()._rewardedButton);
}

// It has passed since, or the player was away so long that his gifts for playing on have begun anew.
TEST_F(WatchedAds, PayWhatWasTappedOnWhateverDayTheyEnd) {
    auto& gifts = ui.GetWindow<DailyRewardPopup>();
    const auto& calendar = scene->container.Get<DailyCalendar>();
    const auto& forPlaying = scene->container.Get<PlaytimeRewards>();
    const auto gems = [this] { return Get<GameStats>().HardBalance().Get(); };
    const auto watch = [&](const UIRewardedButton& button) {
        ASSERT_GE(Until([&] { return button.State() == RewardedButtonState::Ready && button.Button().IsUsable(); }), 0);
        button.Button().Click();
        Pass(1);
        process->application.Paused.Raise(true);
        // One second into the ad the game is paused, and noon becomes noon of the next day before
        // it resumes.
        process->clock.Shift(std::chrono::hours(24));
        process->application.Paused.Raise(false);
        Pass(5);
        scene->Root().FindNamed("LocalAd")->FindNamed("Close")->Find<Button>()->Click();
        Pass(0.1);
    };
    process->clock.StartAt(std::chrono::sys_days{std::chrono::year(2026) / 3 / 5} + std::chrono::hours(12), {});
    Pass(901);
    gifts.ContinueOpen();
    gifts.OpenActivityPanel();
    int before = gems();
    watch(*gifts._activityPanel->Find<DailyActivityPanel>()->_collectX2Button);
    // The amount is read from the first reward, as the button pays double: a reward of 5 must add
    // 10.
    EXPECT_EQ(gems(), before + 2 * static_cast<int>(forPlaying.Rewards().front()._gift._reward->Amount()));
    EXPECT_EQ(forPlaying.LastRewardIndex().Get(), -1);

    gifts.OpenDailyPanel();
    before = gems();
    watch(*gifts.DailyGiftPanel()._collectX2Button);
    EXPECT_EQ(gems(), before + 2 * static_cast<int>(calendar._days.front()._gifts.front()._reward->Amount()));
    // The gift counts for the calendar's first day, so index 1 is next although the ad ended a day
    // later.
    EXPECT_EQ(calendar.NextIndex(), 1u);
    EXPECT_TRUE(calendar.IsRewardAvailable()) << "the new day has its own";
}

} // namespace
