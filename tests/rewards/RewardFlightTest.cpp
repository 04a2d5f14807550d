#include <gmock/gmock.h>

#include "analytics/MAnalytics.h"
#include "core/stats/ShownMoney.h"
#include "economy/gems/GemsUI.h"
#include "economy/money/MoneyUI.h"
#include "economy/tickets/TicketsUI.h"
#include "engine/widgets/Label.h"
#include "park/screen/GameScreen.h"
#include "rewards/Reward.h"
#include "rewards/RewardAnimator.h"
#include "support/Reports.h"
#include "support/TestPark.h"
#include "ui/base/FlyingElementsCanvas.h"
#include "ui/base/MUI.h"
#include "ui/elements/Glitter.h"

namespace {

struct RewardFlight : testing::Test, TestPark {
    RewardEvents& events = Get<RewardEvents>();
    GameStats& player = Get<GameStats>();
    MUI& ui = scene->container.Get<MUI>();
    GameScreen& screen = ui.GetWindow<GameScreen>();
    Object& gift = screen.Owner();
    const Reactive<double>& counter = Get<ShownMoney>().Amount();
    const FlightTiming& flight = scene->container.Get<GemRewardAnimator>().Timing();

    RewardFlight() {
        Open();
        Pass(0.1);
        stats.Money.Set(0);
    }
    void PassHalfAFlight() { Pass(flight.Whole() / 2); }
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
    GemsReward(25, GemRewardSource::shop).Apply(events, gift, {});
    EXPECT_EQ(player.HardBalance().Get(), 30);
    EXPECT_THAT(TakeReports(Get<MAnalytics>(), {"reward"}), testing::ElementsAre("reward shop shop gems 25 gems -1"));
    EXPECT_NEAR(Until([this] { return Gems() != "5"; }), flight.Whole(), 2 * Step);
    const std::vector<std::string> all{"7",  "9",  "11", "13", "15", "17",
                                       "19", "21", "23", "25", "27", "30"}; // 12 icons of 2, and 1 more at the end
    EXPECT_EQ(GemsShown(0.6), all);
}

TEST_F(RewardFlight, OfTwoRewardsAtOnceNoneSetsTheCounterBack) {
    GemsReward(5, GemRewardSource::shop).Apply(events, gift, {});
    Pass(0.12);
    GemsReward(5, GemRewardSource::shop).Apply(events, gift, {});
    const std::vector<std::string> all{"0", "1", "2", "3", "4", "5", "6", "7", "8", "9", "10"};
    EXPECT_EQ(GemsShown(2), all);
}

TEST_F(RewardFlight, TheCounterEndsWithWhatIsThereAlthoughSomeWasSpentMeanwhile) {
    GemsReward(25, GemRewardSource::station_upgrade).Apply(events, gift, {});
    PassHalfAFlight();
    player.RegisterHardTransaction(-20);
    EXPECT_EQ(Gems(), "0");
    Pass(2);
    EXPECT_EQ(Gems(), "5");
}

TEST_F(RewardFlight, ACounterThatWasHiddenMeanwhileShowsTheTruth) {
    GemsReward(10, GemRewardSource::station_upgrade).Apply(events, gift, {});
    PassHalfAFlight();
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
    Pass(flight.Whole() + 2 * flight.StartDelay);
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

TEST_F(RewardFlight, ItsGlitterIsGoneSoonAfterTheLastIcon) {
    const auto shown = [this] { return ui.FlyingElements().Owner().FindAllBelow<Glitter>().size(); };
    for (const bool isCutShort : {false, true}) {
        SCOPED_TRACE(isCutShort);
        GemsReward(5, GemRewardSource::station_upgrade).Apply(events, gift, {});
        PassHalfAFlight();
        EXPECT_EQ(shown(), 1);
        if (isCutShort) scene->container.Get<GemRewardAnimator>().ForceClear();
        Pass(isCutShort ? 1 : 1.6);
        EXPECT_EQ(shown(), 0);
    }
}

TEST_F(RewardFlight, TicketsCountWhileTheirCounterIsHidden) {
    TicketsReward(3, GemRewardSource::station_upgrade).Apply(events, gift, {});
    EXPECT_FALSE(screen.TicketsUI()->IsActive());
    Pass(3);
    EXPECT_EQ(player.TicketsBalance().Get(), 3);
}

TEST_F(RewardFlight, MoneyComesInCoinByCoinAndTheLastIsAsFullAsTheOthers) {
    auto& animator = scene->container.Get<MoneyRewardAnimator>();
    struct Case {
        double amount, landed;
        std::size_t coins;
    };
    for (const Case& it :
         {Case{15, 16, 8}, {0.4, 0.4, 0}, {0, 0, 0}, {14, 14, 14}, {45, 45, 11}, {270'000, 270'000, 10}}) {
        SCOPED_TRACE(it.amount);
        stats.Money.Set(1000);
        animator.GetReward(it.amount, gift.Position());
        EXPECT_EQ(stats.Money.Get(), 1000 + it.amount) << "who is gone now has what was promised";
        if (it.coins > 0) {
            const double lands = flight.Whole() + flight.StartDelay * static_cast<double>(it.coins - 1);
            EXPECT_NEAR(Until([&] { return counter.Get() == 1000 + it.landed; }, 3), lands, 2 * Step);
        }
        Pass(0.1);
        EXPECT_EQ(stats.Money.Get(), 1000 + it.landed);
    }
    stats.Money.Set(1000);
    animator.GetReward(15, gift.Position());
    ASSERT_GE(Until([&] { return counter.Get() == 1006; }, 3), 0);
    animator.ForceClear();
    EXPECT_EQ(stats.Money.Get(), 1015);
    EXPECT_EQ(counter.Get(), 1015);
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
