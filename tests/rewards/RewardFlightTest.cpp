#include <gtest/gtest.h>

#include "economy/gems/GemsUI.h"
#include "economy/money/MoneyUI.h"
#include "economy/money/ShownMoney.h"
#include "economy/tickets/TicketsUI.h"
#include "engine/widgets/Label.h"
#include "park/screen/GameScreen.h"
#include "rewards/Reward.h"
#include "rewards/RewardAnimator.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"

namespace {

struct RewardFlight : testing::Test, TestPark {
    RewardEvents& events = Get<RewardEvents>();
    GameStats& player = Get<GameStats>();
    MUI& ui = scene->container.Get<MUI>();
    GameScreen& screen = ui.GetWindow<GameScreen>();
    Object& gift = screen.Owner();
    const Reactive<double>& counter = Get<ShownMoney>().Amount();

    RewardFlight() {
        Open();
        Pass(0.1);
        stats.Money.Set(0);
    }
    std::string Gems() { return screen.GemsUI()->Label().Text(); }

    // All that the counter of gems shows from now on.
    std::vector<std::string> GemsShown(double seconds) {
        std::vector<std::string> shown{Gems()};
        for (double passed = 0; passed < seconds; passed += Step) {
            Pass(Step);
            if (Gems() != shown.back()) shown.push_back(Gems());
        }
        return shown;
    }
};

TEST_F(RewardFlight, GemsAreOwnedAtOnceAndCountedUpAsTheyLand) {
    player.RegisterHardTransaction(5);
    GemsReward(10, GemRewardSource::station_upgrade).Apply(events, gift, {});
    EXPECT_EQ(player.HardBalance().Get(), 15);
    const std::vector<std::string> all{"5", "6", "7", "8", "9", "10", "11", "12", "13", "14", "15"};
    EXPECT_EQ(GemsShown(2.5), all);
}

// 25 gems fly as 12 icons of 2, and 1 more comes at the end.
TEST_F(RewardFlight, TheCounterEndsWithWhatIsThereAlthoughSomeWasSpentMeanwhile) {
    GemsReward(25, GemRewardSource::station_upgrade).Apply(events, gift, {});
    Pass(1);
    player.RegisterHardTransaction(-20);
    EXPECT_EQ(Gems(), "0");
    Pass(2);
    EXPECT_EQ(Gems(), "5");
}

TEST_F(RewardFlight, ACounterThatWasHiddenMeanwhileShowsTheTruth) {
    GemsReward(10, GemRewardSource::station_upgrade).Apply(events, gift, {});
    Pass(1);
    EXPECT_EQ(Gems(), "0");
    screen.Owner().SetActive(false);
    screen.Owner().SetActive(true);
    EXPECT_EQ(Gems(), "10");
    Pass(2);
    EXPECT_EQ(Gems(), "10");
}

TEST_F(RewardFlight, CutShortCountersShowTheTruth) {
    GemsReward(10, GemRewardSource::station_upgrade).Apply(events, gift, {});
    MoneyReward(1000).Apply(events, gift, {.multiplier = 2});
    EXPECT_EQ(stats.Money.Get(), 2000);
    EXPECT_EQ(counter.Get(), 0);
    Pass(1.7);
    EXPECT_GT(counter.Get(), 0);
    EXPECT_LT(counter.Get(), 2000);
    scene->container.Get<GemRewardAnimator>().ForceClear();
    scene->container.Get<MoneyRewardAnimator>().ForceClear();
    EXPECT_EQ(counter.Get(), 2000);
    EXPECT_EQ(Gems(), "10");
    player.RegisterHardTransaction(1);
    EXPECT_EQ(Gems(), "11");
    Pass(2);
    EXPECT_EQ(stats.Money.Get(), 2000);
}

TEST_F(RewardFlight, TicketsCountWhileTheirCounterIsHidden) {
    TicketsReward(3, GemRewardSource::station_upgrade).Apply(events, gift, {});
    EXPECT_FALSE(screen.TicketsUI()->IsActive());
    Pass(3);
    EXPECT_EQ(player.TicketsBalance().Get(), 3);
}

TEST_F(RewardFlight, MoneyComesInCoinByCoin) {
    const std::pair<double, double> credited[] = {{15, 16}, {0.4, 0.4}, {0, 0}, {14, 14}};
    for (const auto& [amount, money] : credited) {
        stats.Money.Set(0);
        scene->container.Get<MoneyRewardAnimator>().GetReward(amount, gift.Position());
        EXPECT_EQ(stats.Money.Get(), money) << amount;
        Pass(2.5);
        EXPECT_EQ(counter.Get(), money) << amount;
    }
}

TEST_F(RewardFlight, GivenAtOnceNothingFlies) {
    GemsReward(2.5, GemRewardSource::station_upgrade).ApplyImmediate(events, {});
    EXPECT_EQ(Gems(), "2");
    GemsReward(2.5, GemRewardSource::station_upgrade).ApplyImmediate(events, {.multiplier = 3});
    EXPECT_EQ(Gems(), "10");
    TicketsReward(2, GemRewardSource::IAP).ApplyImmediate(events, {});
    EXPECT_EQ(player.TicketsBalance().Get(), 2);
    EXPECT_FALSE(player.PeekLastTicketFree());
}

} // namespace
