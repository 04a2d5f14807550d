/*
 * Drives the income boost by the clock: a test adds time to it, moves time on and compares what
 * remains with the income multiplier that the park sees. Shift moves the clock alone, so an end
 * that was stepped over takes effect with the next Pass or Wake. The first tests ask the rule
 * itself, and two more go through its button on the main screen. The last ones add the
 * notificator, which promises an extra to whoever takes the boost in time.
 */
#include <gmock/gmock.h>

#include "core/stats/GameStats.h"
#include "core/texts/DoubleConverter.h"
#include "economy/boost/IncomeBoostOffer.h"
#include "economy/boost/IncomeBoostOfferNotificator.h"
#include "economy/boost/IncomeOfferButton.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "economy/income/IncomeBoosts.h"
#include "economy/income/MIncome.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "monetisation/ads/BoostOfferRewardedButton.h"
#include "monetisation/ads/FlyingWorldTicket.h"
#include "park/screen/GameScreen.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/screen/ScreenButton.h"

using namespace std::chrono_literals;
using testing::ElementsAre;

namespace {

struct IncomeBoostTest : testing::Test, TestPark {
    IncomeBoostOffer& boost = Rule<IncomeBoostOffer>();
    const IncomeBoosts& income = Get<IncomeBoosts>();

    IncomeBoostTest() {
        Build({.type = StationType::Slide});
        Open();
        Pass(1);
    }
    // No frame runs in between, so Wake alone has to notice a boost that ended in the meantime.
    void Leave(std::chrono::seconds time) {
        process->clock.Shift(time);
        boost.Wake(); // as the next start does
    }
};

TEST_F(IncomeBoostTest, EachAdProlongsItUpToFiftyMinutes) {
    std::vector<std::string> told;
    boost.OfferStatusChanged.Subscribe([&](bool isRunning) { told.emplace_back(isRunning ? "on" : "off"); }).ForGood();
    boost.OfferTimeIncreased.Subscribe([&] { told.emplace_back("longer"); }).ForGood();
    EXPECT_EQ(income.AdBoost.Get(), 1);
    boost.GetOffer();
    EXPECT_NEAR(boost.TimeRemaining(), 300, 0.1);
    EXPECT_EQ(income.AdBoost.Get(), 2);
    process->clock.Shift(100s);
    boost.GetOffer();
    // 300 seconds less the 100 that passed, plus 300 for the second ad. The bar below is measured
    // against the cap of 3000.
    EXPECT_NEAR(boost.TimeRemaining(), 500, 0.1);
    EXPECT_NEAR(boost.FillAmount(), 500. / 3000, 0.001);
    // Twelve times 300 on top of 500 would be 4100 seconds, so this runs well into the cap.
    for (int i = 0; i < 12; ++i) boost.IncrementOfferTime(300);
    EXPECT_NEAR(boost.TimeRemaining(), 3000, 0.1);
    process->clock.Shift(3001s);
    process->clock.TimeScale = 0; // while an ad shows nothing ends
    Pass(1);
    EXPECT_EQ(income.AdBoost.Get(), 2);
    process->clock.TimeScale = 1;
    Pass(0.1);
    EXPECT_EQ(income.AdBoost.Get(), 1);
    // Keeps the first three entries and the last one, since how often "longer" was told in between
    // doesn't matter here.
    told.erase(told.begin() + 3, told.end() - 1);
    EXPECT_THAT(told, ElementsAre("off", "on", "longer", "off"));
}

TEST_F(IncomeBoostTest, RunsOnWhileTheGameIsClosed) {
    boost.IncrementOfferTime(200);
    Leave(150s);
    // 200 less 150. The next absence of 100 seconds goes past the end, so the remainder turns
    // negative and the income falls back to 1.
    EXPECT_NEAR(boost.TimeRemaining(), 50, 1.1);
    EXPECT_EQ(income.AdBoost.Get(), 2);
    Leave(100s);
    EXPECT_LT(boost.TimeRemaining(), 0);
    EXPECT_EQ(income.AdBoost.Get(), 1);

    boost.GetOffer();
    // Counted to the old end, an hour back would leave about 3900 seconds of a boost that was
    // worth 300, so it has to end instead.
    process->clock.Shift(-1h); // the player sets the clock back
    Pass(0.1);
    EXPECT_EQ(income.AdBoost.Get(), 1);
}

TEST_F(IncomeBoostTest, AfterAClockWasSetBackTheNextOneGivesWhatItCosts) {
    boost.GetOffer();
    Pass(3);
    process->clock.Shift(-20s);
    Pass(0.1);
    process->clock.Shift(30s); // what it had left could be counted again
    // Without the end at the step back, about 287 seconds would be left here: 300 less 3, plus 20,
    // less 30. The next 60 must therefore count from now and not be added to those.
    EXPECT_LT(boost.TimeRemaining(), 0);
    boost.IncrementOfferTime(60);
    EXPECT_NEAR(boost.TimeRemaining(), 60, 0.1);
    EXPECT_EQ(income.AdBoost.Get(), 2);

    process->clock.Shift(-20s);
    boost.IncrementOfferTime(60); // before anybody has seen that
    EXPECT_EQ(income.AdBoost.Get(), 2);
    // A single running boost lists two sources, the doubling and the factor of the perk. More of
    // them would mean that the old boost was never taken out before the new one began.
    EXPECT_EQ(Get<MIncomeBoostSources>().BoostSources().size(), 2u);
}

TEST_F(IncomeBoostTest, PerksMakeItStrongerAndLonger) {
    auto& buffs = Get<GlobalBuffStats>();
    buffs.AdDurationBuff.Set(1.5f);
    buffs.AdCoefficientBuff.Set(1.5f);
    boost.GetOffer();
    // The perk stretches the 300 seconds by half, to 450. The other one multiplies the doubling, 2
    // * 1.5 = 3, and both factors stay separate in the list of sources.
    EXPECT_NEAR(boost.TimeRemaining(), 450, 0.1);
    EXPECT_EQ(income.AdBoost.Get(), 3);
    std::vector<float> listed;
    for (const auto& source : Get<MIncomeBoostSources>().BoostSources()) listed.push_back(source->Multiplier.Get());
    EXPECT_THAT(listed, ElementsAre(2, 1.5f));
    process->clock.Shift(451s);
    Pass(0.1);
    EXPECT_THAT(Get<MIncomeBoostSources>().BoostSources(), testing::IsEmpty());
}

TEST_F(IncomeBoostTest, ItsButtonComesWithTheTubesAndSaysForHowLong) {
    const GameScreen& screen = scene->container.Get<MUI>().GetWindow<GameScreen>();
    auto& button = *screen.Button("Boost").Owner().Find<IncomeOfferButton>();
    const Object& perks = screen.Button("Perks").Owner();
    EXPECT_FALSE(button.Owner().IsActiveItself());
    EXPECT_FALSE(perks.IsActiveItself());
    stats.Station(StationType::Tubes).UpgradedLevelNumber.Set(5);
    Pass(2 * Step);
    EXPECT_TRUE(button.Owner().IsActive());
    EXPECT_TRUE(perks.IsActiveItself());

    Pass(1); // the first one is free, and the screen waits for it
    EXPECT_EQ(button._rewardedButton->_minutesText->Text(), "2 min");
    EXPECT_EQ(button._rewardedButton->State(), RewardedButtonState::Free);
    button._rewardedButton->Button().Click();
    // A second click in the same frame must not count. Taken as another ad it would bring the
    // remainder to 420 seconds instead of 120.
    button._rewardedButton->Button().Click();
    EXPECT_NEAR(boost.TimeRemaining(), 120, 0.1);
    EXPECT_EQ(button._rewardedButton->_minutesText->Text(), "5 min");
    Pass(0.1);
    // 119.9 seconds are left, and the display cuts off the fraction.
    EXPECT_EQ(button._timeLeft->Text(), "01:59");
    Get<GlobalBuffStats>().AdDurationBuff.Set(1.5f);
    EXPECT_EQ(button._rewardedButton->_minutesText->Text(), "7.5 min");
}

TEST_F(IncomeBoostTest, ItsButtonSaysWhatStillFitsAndRestsWhenItIsFull) {
    boost.EndTutorial();
    stats.Station(StationType::Tubes).UpgradedLevelNumber.Set(5);
    const ScreenButton& screenButton = scene->container.Get<MUI>().GetWindow<GameScreen>().Button("Boost");
    const BoostOfferRewardedButton& button = *screenButton.Owner().Find<IncomeOfferButton>()->_rewardedButton;
    Get<GameStats>().AddTickets(1, true); // without any, nor an ad, it is grey anyway
    // Leaves room for 90 seconds below the cap, so the button offers 1.5 minutes and not the usual
    // 5.
    boost.IncrementOfferTime(3000 - 90);
    Pass(0.1);
    EXPECT_EQ(button._minutesText->Text(), "1.5 min");
    EXPECT_FALSE(button.IsLocked());
    boost.GetOffer();
    Pass(0.1);
    EXPECT_TRUE(button.IsLocked()) << "nobody pays for a full one";
    EXPECT_EQ(button._buttonImage->ShownTone(), Tone::Grey);
    // Ten seconds of room are enough to unlock it again; it doesn't wait until a whole ad fits.
    Pass(10);
    EXPECT_FALSE(button.IsLocked());
    EXPECT_NE(button._buttonImage->ShownTone(), Tone::Grey);
}

// Collects what the notificator promises and counts how often it hides. Amount is read inside the
// Promised event, so it has to be set before that event is raised.
struct BoostExtras : IncomeBoostTest {
    std::vector<std::string> promised;
    int hidden = 0;

    BoostExtras() {
        auto& extras = Rule<IncomeBoostOfferNotificator>();
        extras.Promised.Subscribe([&](const std::string&) { promised.push_back(extras.Amount.Get()); }).ForGood();
        extras.Hidden.Subscribe([this] { ++hidden; }).ForGood();
        boost.SetShown();
    }
    // Starts a boost of five seconds and steps over its end, so that a test begins with one that
    // has just ended. The list is cleared last, because a boost this short may bring a promise of
    // its own.
    void EndBoost() {
        boost.IncrementOfferTime(5);
        process->clock.Shift(6s);
        Pass(0.1);
        promised.clear();
    }
};

TEST_F(BoostExtras, AreOfferedInTurnWhileNoBoostRuns) {
    const double income = scene->container.Get<MIncome>().GetIncomePerSecond();
    EndBoost();
    Prefs().SetInt("IBON_RewardIndex", 0);
    // One extra comes per 420 seconds, so this is time for five, with a little to spare.
    Pass(5 * 420 + 5);
    const std::string little = DoubleConverter::ToPrettyString(income * 6);
    const std::string much = DoubleConverter::ToPrettyString(income * 30);
    EXPECT_THAT(promised, ElementsAre(little, much, "1", "5", little)) << "no tickets, and no boxes yet";
    promised.clear();
    Prefs().SetInt("SW_ChestsActivated", 1);
    // The index has moved on with the promises above. From 3 the turn goes on to the "1" that
    // needs an activated chest, which was skipped before, and then starts over at 0.
    Prefs().SetInt("IBON_RewardIndex", 3);
    Pass(3 * 420);
    EXPECT_THAT(promised, ElementsAre("5", "1", little));
}

TEST_F(BoostExtras, AreWorthWhatTheParkEarnsWithTheBoostThatStillRuns) {
    for (const auto& [isFixed, money] : {std::pair{"true", "120"}, {"false", "240"}}) {
        SetRemote("fixed_investor_bug", isFixed);
        // Takes the clock past the eleven seconds left from the previous round, so EndBoost
        // doesn't add its five to them.
        process->clock.Shift(1min);
        EndBoost();
        Prefs().SetInt("IBON_RewardIndex", 0); // six seconds of income
        // After the two seconds below nine are left, which is within the last ten, when an extra
        // is offered although the boost still runs.
        boost.IncrementOfferTime(11);
        auto& profit = stats.Station(StationType::Slide).ProfitMultiplier;
        const double income = scene->container.Get<MIncome>().GetIncomePerSecond();
        // Scales the income, read with the boost running, to just over 20 a second. Six seconds of
        // it are 120, or 240 when the setting is off and the boost counts once more. The extra
        // 0.001 keeps a rounding error from showing as 119.
        profit.Set(profit.Get() * static_cast<float>(20.001 / income));
        Pass(2);
        EXPECT_THAT(promised, ElementsAre(money));
    }
}

TEST_F(BoostExtras, AreForWhoTakesTheBoostAtOnce) {
    EndBoost();
    Prefs().SetInt("IBON_RewardIndex", 3);
    auto& player = Get<GameStats>();
    Pass(421);
    ASSERT_THAT(promised, ElementsAre("5"));
    boost.GetOffer();
    Pass(3);
    EXPECT_EQ(player.HardBalance().Get(), 5);

    // 300 less 3 and 291 leaves six seconds, so a second extra is promised. Waiting 10.1 more ends
    // the boost and hides the offer, and a boost taken after that must not pay it.
    process->clock.Shift(291s); // it hangs there again for the last ten seconds
    Pass(0.1);
    EXPECT_EQ(promised.size(), 2u);
    const int before = hidden;
    Pass(10.1);
    EXPECT_EQ(hidden, before + 1);
    const double money = stats.Money.Get();
    boost.GetOffer();
    Pass(0.1);
    EXPECT_EQ(stats.Money.Get(), money) << "too late";
}

} // namespace
