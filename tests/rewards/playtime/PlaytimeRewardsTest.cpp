#include "rewards/playtime/PlaytimeRewards.h"

#include "engine/widgets/Button.h"
#include "engine/widgets/Panel.h"
#include "engine/world/Application.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "rewards/daily/window/DailyRewardPopup.h"
#include "rewards/daily/window/GiftCard.h"
#include "rewards/playtime/window/DailyActivityPanel.h"
#include "support/KilledMoments.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIBlinkAnimation.h"

namespace {

using namespace std::chrono_literals;

struct PlaytimeRewardsTest : testing::Test, TestPark {
    PlaytimeRewards& rewards = scene->container.Get<PlaytimeRewards>();

    PlaytimeRewardsTest() {
        Open();
        Pass(0.1);
    }
    void Play(int seconds) {
        while (rewards.PlayTime().Get() < static_cast<float>(seconds)) process->scenes.Step();
    }
    void GoAway(std::chrono::seconds time) {
        process->application.Paused.Raise(true);
        process->clock.Shift(time);
        process->application.Paused.Raise(false);
    }
    int GemsOf(std::size_t place) const { return static_cast<int>(rewards.Rewards()[place]._gift._reward->Amount()); }
    int Gems() { return Get<GameStats>().HardBalance().Get(); }
};

TEST_F(PlaytimeRewardsTest, EachIsThereOnceItsTimeIsOver) {
    Play(900);
    EXPECT_FALSE(rewards.RewardAvailable().Get());
    EXPECT_FALSE(rewards.Collect(1));
    Play(901);
    EXPECT_TRUE(rewards.RewardAvailable().Get());
    Play(1801);
    EXPECT_EQ(rewards.UnclaimedAmount(), 2);
    EXPECT_TRUE(rewards.Collect(2));
    EXPECT_TRUE(rewards.Collect(1));
    EXPECT_FALSE(rewards.Collect(1));
    EXPECT_EQ(Gems(), 2 * GemsOf(0) + GemsOf(1));
}

TEST_F(PlaytimeRewardsTest, SeveralAreTakenOneAfterTheOther) {
    Play(1801);
    auto& popup = scene->container.Get<MUI>().GetWindow<DailyRewardPopup>();
    popup.Open();
    popup.OpenActivityPanel();
    const auto& panel = *popup._activityPanel->Find<DailyActivityPanel>();
    EXPECT_NEAR(panel._progressBarFilling->_fill, 0.5, 0.001);
    for (const int taken : {0, 1}) {
        Pass(0.1);
        EXPECT_EQ(panel._collectX2Button->_placement, fmt::format("playtime_reward_x2_{}", taken + 1));
        const UIBlinkAnimation& shine = *panel._rewards[static_cast<std::size_t>(taken)]->_blink;
        EXPECT_TRUE(shine.IsEnabled());
        panel._collectButton->Click();
        EXPECT_FALSE(shine.IsEnabled());
        EXPECT_EQ(rewards.LastRewardIndex().Get(), taken);
    }
}

TEST_F(PlaytimeRewardsTest, AShortBreakKeepsThemAndALongOneBeginsAnew) {
    Play(901);
    rewards.Collect(1);
    GoAway(299s);
    EXPECT_EQ(rewards.PlayTime().Get(), 901);
    EXPECT_EQ(rewards.LastRewardIndex().Get(), 0);
    GoAway(300s);
    EXPECT_EQ(rewards.PlayTime().Get(), 0);
    EXPECT_EQ(rewards.LastRewardIndex().Get(), -1);
}

TEST_F(PlaytimeRewardsTest, KilledAtAnyMomentOfAClaimItIsThereOnceOrCanStillBeTaken) {
    Play(901);
    const std::string before = Prefs().GetString(PrefKeys::HardValue);
    const auto killed = ProfilesOfKillsWithin(profile, folder.path / "kills", [this] { rewards.Collect(1); });
    EXPECT_GE(killed.size(), 1u);
    for (const auto& left : killed) {
        SaveStore store(left, false);
        const PrefsManager saved(store);
        const bool isClaimed = saved.GetInt("activity_last_reward_index", -1) == 0;
        EXPECT_EQ(saved.GetString(PrefKeys::HardValue) != before, isClaimed);
    }
}

} // namespace
