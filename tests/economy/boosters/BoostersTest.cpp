/*
 * Tests boosters first as a save that has to outlive kills, cloud copies and damage, then in an
 * open park where they change speed, prices, rewards and the main screen. Activating one takes it
 * from the amount and starts or lengthens its run. The tests then move the clock and look at the
 * effect as well as at the booster. The saved tests load the boosters anew after a start, while
 * the park tests share the set that their fixture holds.
 */
#include <gtest/gtest.h>

#include "analytics/MAnalytics.h"
#include "economy/boosters/MBoosters.h"
#include "economy/boosters/window/BoosterUIElement.h"
#include "economy/boosters/window/BoosterUIPopup.h"
#include "economy/boosters/window/BoosterUIPopupView.h"
#include "economy/speed/MSpeed.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/content/Services.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "park/screen/GameScreen.h"
#include "rewards/GemPromise.h"
#include "rewards/Reward.h"
#include "saves/cloud/CloudBootstrapPart.h"
#include "start/process/AddInterface.h"
#include "support/Reports.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/screen/ScreenButton.h"
#include "ui/screen/StackButton.h"

namespace {

struct SavedBoostersTest : testing::Test, SavedGame {
    // Has to be called again after each start, since the references it gave belong to the process
    // before. The interface and the services go into the container before the boosters are asked
    // for.
    MBoosters& Load() {
        AddInterface(*process);
        MakeServices(process->container, "config/Services");
        return Get<MBoosters>();
    }
};

TEST_F(SavedBoostersTest, AfterAKillTheOneInUseWorksOn) {
    MBoosters& boosters = Load();
    // Loading alone writes nothing; the key appears once there is something to keep.
    EXPECT_FALSE(Prefs().HasKey("BoostersSave"));
    boosters.AddBooster(BoosterType::TimeAccelerator, 3);
    boosters.GetBooster(BoosterType::TimeAccelerator).Activate();
    StartAfterKill();
    const BoosterBase& again = Load().GetBooster(BoosterType::TimeAccelerator);
    // Three were added and one was used. The speed is checked too, because a loaded run has to
    // take effect again and not just be remembered.
    EXPECT_EQ(again.Amount(), 2);
    EXPECT_TRUE(again.Active());
    EXPECT_EQ(Get<MSpeed>().SpeedMultiplier().Get(), 2);
}

TEST_F(SavedBoostersTest, EachInARowLengthensTheRun) {
    static constexpr int Many = 400;
    MBoosters& boosters = Load();
    boosters.AddBooster(BoosterType::GemMultiplier, Many);
    BoosterBase& gems = boosters.GetBooster(BoosterType::GemMultiplier);
    const float works = Many * gems.Config()._duration;
    for (int i = 0; i < Many; ++i) gems.Activate();
    // The activations add up, 400 times the configured duration. The wider tolerance after the
    // restart leaves room for the time that loading takes.
    EXPECT_NEAR(gems.Duration(), works, 1);
    StartAfterKill();
    EXPECT_NEAR(Load().GetBooster(BoosterType::GemMultiplier).Duration(), works, 5);
}

TEST_F(SavedBoostersTest, ACopyFromTheCloudEndsAndBeginsWhatTheyDo) {
    MBoosters& boosters = Load();
    // Taken once and read after both reloads, so the same value has to follow the save; a new one
    // in its place would go unnoticed here.
    const Reactive<float>& speed = Get<MSpeed>().SpeedMultiplier();
    // Changes the save underneath the loaded boosters and then raises the reload, with no restart
    // in between.
    const auto take = [this](const std::string& saved) {
        Prefs().SetString("BoostersSave", saved);
        Get<CloudBootstrapPart>().CloudGameReload.Raise();
    };
    boosters.AddBooster(BoosterType::TimeAccelerator, 1);
    boosters.GetBooster(BoosterType::TimeAccelerator).Activate();
    // Copied while the booster runs, so that bringing it back later has to start the effect again.
    const std::string running = Prefs().GetString("BoostersSave");
    take("");
    EXPECT_EQ(speed.Get(), 1);
    take(running);
    EXPECT_EQ(speed.Get(), 2);
}

TEST_F(SavedBoostersTest, WhatCannotBeReadCostsOnlyItself) {
    // The first entry has a type that is not known and is dropped. The second has an end time that
    // is no number, so it counts as not running but keeps its amount of 3.
    Prefs().SetString("BoostersSave", R"({"List":[{"Type":9,"Amount":1},{"Type":2,"EndTime":"soon","Amount":3}]})");
    const BoosterBase& coupons = Load().GetBooster(BoosterType::DiscountCoupon);
    EXPECT_EQ(coupons.Amount(), 3);
    EXPECT_FALSE(coupons.Active());
    // Here the text as a whole can't be parsed, and the game starts with no boosters instead of
    // failing.
    Prefs().SetString("BoostersSave", "{");
    Start();
    EXPECT_EQ(Load().GetBooster(BoosterType::DiscountCoupon).Amount(), 0);
}

struct Boosters : testing::Test, TestPark {
    MBoosters& boosters = Get<MBoosters>();
    // Members are initialised in the order they are declared, so this one has to stay below the
    // boosters it is taken from.
    BoosterBase& accelerators = boosters.GetBooster(BoosterType::TimeAccelerator);
    const GameScreen& screen = scene->container.Get<MUI>().GetWindow<GameScreen>();

    Boosters() {
        for (const StationType type : {StationType::Reception, StationType::Slide}) Build({.type = type});
        Open();
        Pass(1); // the foot of the main screen has come
    }
    // Adds the one it uses, so the amount is the same afterwards as before.
    void Use(BoosterType type) {
        boosters.AddBooster(type, 1);
        boosters.GetBooster(type).Activate();
    }
};

TEST_F(Boosters, UsedAgainItWorksTheLonger) {
    const Reactive<float>& speed = Get<MSpeed>().SpeedMultiplier();
    const float works = accelerators.Config()._duration;
    // A duration of -1 stands for a booster that isn't running.
    EXPECT_EQ(accelerators.Duration(), -1);
    boosters.AddBooster(BoosterType::TimeAccelerator, 2);
    accelerators.Activate();
    EXPECT_EQ(speed.Get(), 2);
    Pass(90);
    accelerators.Activate();
    EXPECT_EQ(accelerators.Amount(), 0);
    EXPECT_NEAR(accelerators.Duration(), 2 * works - 90, 0.01);

    // With the 90 seconds from above this stops one second before the end of both runs. Half a
    // second later the speed is still 2, and a further second is past the end.
    process->clock.Shift(std::chrono::seconds(std::lround(2 * works) - 91));
    Pass(0.5);
    EXPECT_EQ(speed.Get(), 2);
    Pass(1);
    EXPECT_EQ(speed.Get(), 1);
    EXPECT_EQ(accelerators.Duration(), -1);
}

TEST_F(Boosters, NoneWorksForAYearBecauseTheClockWasWrong) {
    boosters.AddBooster(BoosterType::TimeAccelerator, 2);
    process->clock.Shift(std::chrono::days(365));
    accelerators.Activate();
    // The run was started a year ahead, so back in the present it would last a year and more. The
    // next frame drops it, and the second booster gets its plain duration.
    process->clock.Shift(-std::chrono::days(365));
    Pass(0.1);
    EXPECT_FALSE(accelerators.Active());
    accelerators.Activate();
    EXPECT_NEAR(accelerators.Duration(), accelerators.Config()._duration, 0.1);
    process->clock.Shift(std::chrono::hours(1));
    // This frame sees the end. Setting the clock back afterwards must not bring the run to life
    // again.
    Pass(0.1);
    process->clock.Shift(-std::chrono::hours(1));
    EXPECT_FALSE(accelerators.Active()) << "it has ended";
}

TEST_F(Boosters, UpgradesCostAQuarterLessWithACoupon) {
    auto& upgrades = scene->container.Get<MLevelUpgrades>();
    const BaseLevelUpgrade& first = *upgrades.LevelUpgradeSaveLoader().UncompletedUpgrades.front();
    Use(BoosterType::DiscountCoupon);
    EXPECT_EQ(upgrades.CostOf(first), 0.75 * first.Cost());
    // Exactly the reduced price: at the full one the purchase would fail, and at a lower one
    // something would be left over.
    stats.Money.Set(0.75 * first.Cost());
    EXPECT_TRUE(upgrades.Buy(first));
    EXPECT_EQ(stats.Money.Get(), 0);
}

TEST_F(Boosters, GemsThatAreWonCountTwiceAndNothingElseDoes) {
    Use(BoosterType::GemMultiplier);
    auto& events = Get<RewardEvents>();
    // Empties the list of reports, so the check below sees just the one that the reward makes.
    TakeReports(Get<MAnalytics>());
    GemsReward(10, GemRewardSource::shop).Apply(events, screen.Owner(), {});
    EXPECT_EQ(TakeReports(Get<MAnalytics>()), std::vector<std::string>{"reward shop shop gems 20 gems -1"});
    GemsReward(1, GemRewardSource::shop).ApplyImmediate(events, {});
    TicketsReward(2, GemRewardSource::shop).ApplyImmediate(events, {});
    // 10 and 1 gems, both doubled, make 22, by either way of applying a reward. The tickets stay
    // at 2.
    EXPECT_EQ(Get<GameStats>().HardBalance().Get(), 22);
    EXPECT_EQ(Get<GameStats>().TicketsBalance().Get(), 2);

    std::string gems, tickets;
    auto& promise = Get<GemPromise>();
    const auto write = [](std::string& to) { return [&to](const std::string& amount) { to = amount; }; };
    // The subscriptions are kept to the end of the test, because the texts have to be rewritten
    // when the booster runs out.
    const Subscription follows[] = {promise.Follow(GemsReward(10, GemRewardSource::shop), write(gems)),
                                    promise.Follow(TicketsReward(2, GemRewardSource::shop), write(tickets))};
    EXPECT_EQ(gems, "20");
    EXPECT_EQ(tickets, "2");
    process->clock.Shift(std::chrono::days(1));
    Pass(0.1);
    // Nobody asked again: the end of the booster alone has to send the plain amount to whoever
    // follows.
    EXPECT_EQ(gems, "10") << "who still looks at it would pay for twice as much";
}

TEST_F(Boosters, TheMainScreenLeadsToEachThatIsThere) {
    const ScreenButton& button = screen.Button("TimeAccelerator");
    const auto& popup = scene->container.Get<MUI>().GetWindow<BoosterUIPopup>();
    Button& use = *popup._view->_activateButton;
    EXPECT_FALSE(button.Owner().IsActiveItself());

    boosters.AddBooster(BoosterType::TimeAccelerator, 2);
    Pass(Step);
    button.Click();
    Pass(1);
    ASSERT_TRUE(popup.IsOpened.Get());
    use.Click();
    EXPECT_EQ(accelerators.Amount(), 1);
    Pass(1);
    EXPECT_TRUE(popup.IsOpened.Get()) << "there is another one";
    use.Click();
    // The last booster went with the tap before, so this one finds none. The amount has to stay at
    // 0 and the window has to close as usual.
    use.Click(); // a finger that taps twice
    Pass(1);
    EXPECT_EQ(accelerators.Amount(), 0);
    EXPECT_FALSE(popup.IsOpened.Get());
    EXPECT_TRUE(button.Owner().IsActive()) << "it still works";

    // An hour is past the end of both runs. With none left and none running, the button goes away.
    process->clock.Shift(std::chrono::hours(1));
    Pass(2 * Step);
    EXPECT_FALSE(button.Owner().IsActiveItself());
}

TEST_F(Boosters, ACouponKeepsWhileThereIsNothingToBuy) {
    auto& upgrades = scene->container.Get<MLevelUpgrades>();
    boosters.AddBooster(BoosterType::DiscountCoupon, 1);
    Pass(Step);
    screen.Button("DiscountCoupon").Click();
    Pass(1);
    const BoosterUIPopupView& view = *scene->container.Get<MUI>().GetWindow<BoosterUIPopup>()._view;
    EXPECT_TRUE(view._activateButton->IsActive());
    while (!upgrades.LevelUpgradeSaveLoader().UncompletedUpgrades.empty()) {
        // Set anew in each round, since a purchase takes its price. The assertion also keeps a
        // refused purchase from turning this into an endless loop.
        stats.Money.Set(1e60);
        ASSERT_TRUE(upgrades.Buy(*upgrades.LevelUpgradeSaveLoader().UncompletedUpgrades.front()));
    }
    EXPECT_FALSE(view._activateButton->IsActive());
}

TEST_F(Boosters, PerksStayInFrontAndTellHowLongOneWorks) {
    const ScreenButton& perks = screen.Button("Perks");
    perks.Owner().SetActive(true);
    stats.Station(StationType::Bar).UpgradedLevelNumber.Set(5);
    const Object& running = *perks.Owner().FindNamed("Running");
    EXPECT_FALSE(running.IsActive());
    for (const BoosterType type : {BoosterType::GemMultiplier, BoosterType::TimeAccelerator}) Use(type);
    Pass(1);
    // The buttons of the two boosters have joined the stack by now, and neither may push this one
    // from the front.
    EXPECT_EQ(perks.Owner().FindAbove<StackButton>()->Buttons().front(), &perks);
    EXPECT_TRUE(running.IsActive());
    // Five minutes less the second that has passed, counted for the shorter of the two runs.
    EXPECT_EQ(running.FindBelow<Label>()->Text(), "4m 59s") << "the one that ends first";
}

TEST_F(Boosters, ANewKindComesAfterThoseThatThePlayerKnows) {
    for (const char* name : {"TimeAccelerator", "GemMultiplier", "DiscountCoupon"}) {
        const ScreenButton& button = screen.Button(name);
        // The type comes from the button itself, so a name and its booster can't get mixed up
        // here.
        boosters.AddBooster(button.Owner().Find<BoosterUIElement>()->_type, 1);
        Pass(Step);
        button.Click();
        Pass(1);
        scene->container.Get<MUI>().GetWindow<BoosterUIPopup>().Close();
        Pass(1);
    }
    // The kinds were met in this order, one window opened and closed after another, and a smaller
    // number means that it was met earlier.
    EXPECT_LT(screen.Button("TimeAccelerator")._trayOrder, screen.Button("GemMultiplier")._trayOrder);
    EXPECT_LT(screen.Button("GemMultiplier")._trayOrder, screen.Button("DiscountCoupon")._trayOrder);
}

} // namespace
