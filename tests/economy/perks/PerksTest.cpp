#include <gtest/gtest.h>

#include "economy/buffs/GlobalBuffMediator.h"
#include "economy/income/MIncome.h"
#include "economy/perks/GlobalBuffButton.h"
#include "economy/perks/GlobalBuffElement.h"
#include "economy/perks/GlobalBuffPopup.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "monetisation/shop/GemShopBuyButton.h"
#include "park/screen/FootButton.h"
#include "park/screen/GameScreen.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/screen/ScreenButton.h"

namespace {

struct Perks : testing::Test, TestPark {
    static constexpr const char* PaysTwiceKey = "pref_global_buff_key_DoubleIncomeBuffList";

    GlobalBuffMediator& perks = scene->container.Get<GlobalBuffMediator>();
    MUI& ui = scene->container.Get<MUI>();
    GlobalBuffButton& button = *ui.GetWindow<GameScreen>().Button("Perks").Owner().Find<GlobalBuffButton>();
    GameStats& player = Get<GameStats>();
    GlobalBuffStats& buffs = Get<GlobalBuffStats>();
    GlobalBuffList& paysTwice = *perks.Lists().front();

    Perks() {
        Open();
        Pass(1);
    }
    int Levels() const { return paysTwice.CurrentAchievedIndex().Get(); }
};

TEST_F(Perks, ALevelCostsGemsAndActsAtOnce) {
    int missing = 0;
    perks.GemsMissing.Subscribe([&](int) { ++missing; }).ForGood();
    player.RegisterHardTransaction(paysTwice.NextCost());
    EXPECT_TRUE(perks.Buy(paysTwice));
    EXPECT_EQ(player.HardBalance().Get(), 0);
    EXPECT_FLOAT_EQ(buffs.DoubleIncomeProbabilityBuff.Get(), 0.02f);
    EXPECT_EQ(paysTwice.CurrentValueText() + " " + paysTwice.NextValueText(), "2% 4%");
    EXPECT_EQ(Prefs().GetString(PaysTwiceKey), R"({"CurrentAchievedIndex":{"value":1}})");

    const int tooFew = paysTwice.NextCost() - 1;
    player.RegisterHardTransaction(tooFew);
    EXPECT_FALSE(perks.Buy(paysTwice));
    EXPECT_EQ(missing, 1);
    EXPECT_EQ(player.HardBalance().Get(), tooFew);
    EXPECT_EQ(Levels(), 1);
}

TEST_F(Perks, WhoIsGoneInTheMiddleOfAPurchaseHasNeitherPaidNorBought) {
    const int price = paysTwice.NextCost();
    player.RegisterHardTransaction(price);
    buffs.Bought.Subscribe([this] { std::filesystem::copy(profile, folder.path / "midway"); }).ForGood();
    EXPECT_TRUE(perks.Buy(paysTwice));
    profile = folder.path / "midway";
    Start();
    EXPECT_EQ(Get<GameStats>().HardBalance().Get(), price);
    EXPECT_FALSE(Prefs().HasKey(PaysTwiceKey));
}

TEST_F(Perks, ALevelThatIsNoMoreBecomesTheHighestThereIs) {
    for (const auto& [saved, text] : {std::pair{99, "20%"}, {-3, "0%"}}) {
        Prefs().SetString(PaysTwiceKey, fmt::format(R"({{"CurrentAchievedIndex":{{"value":{}}}}})", saved));
        paysTwice.Load(Prefs(), buffs);
        EXPECT_EQ(paysTwice.CurrentValueText(), text);
    }
}

TEST_F(Perks, EveryFewPurchasesOneMoreLevelIsOffered) {
    std::string offers;
    perks.OneMoreLevelOffered.Subscribe([&](GlobalBuffList*) { offers += std::to_string(Levels()); }).ForGood();
    player.RegisterHardTransaction(10'000);
    perks.Buy(paysTwice);
    SetRemote("use_vault_reward_upgrade", "true");
    perks.Buy(paysTwice);
    EXPECT_EQ(offers, "") << "a frequency of 0 never offers";
    SetRemote("vault_reward_upgrade_frequency", "2");
    perks.Buy(paysTwice);
    perks.Buy(paysTwice);
    EXPECT_EQ(offers, "4");
    perks.GiveOneMore(paysTwice);
    EXPECT_EQ(Levels(), 5);
    perks.Buy(paysTwice);
    player.AddTickets(1, true);
    perks.Buy(paysTwice);
    EXPECT_EQ(offers, "4") << "a ticket would pay the ad";
    player.UseTicket();
    perks.Buy(paysTwice);
    EXPECT_EQ(offers, "4") << "it is the last level";
    EXPECT_TRUE(paysTwice.IsMax());
    EXPECT_FALSE(perks.Buy(paysTwice));
}

TEST_F(Perks, TheirButtonOpensWithTheBar) {
    stats.Station(StationType::Bar).UpgradedLevelNumber.Set(4);
    button.Owner().SetActive(true);
    Pass(2 * Step);
    EXPECT_FALSE(button.IsUnlocked());
    EXPECT_EQ(button.Label(), "Perks: with Bar\nat level 5");
    stats.Station(StationType::Bar).UpgradedLevelNumber.Set(5);
    EXPECT_TRUE(button.IsUnlocked());
    EXPECT_TRUE(button._view->IsOpen());

    EXPECT_TRUE(button._marker->IsActiveItself()) << "the first perk is free";
    EXPECT_TRUE(perks.Buy(paysTwice));
    EXPECT_FALSE(button._marker->IsActiveItself());
    player.RegisterHardTransaction(5);
    EXPECT_TRUE(button._marker->IsActiveItself());
    player.RegisterHardTransaction(-1);
    EXPECT_FALSE(button._marker->IsActiveItself());
}

TEST_F(Perks, InAParkWithoutALimitAnyBuildingOpensTheirButton) {
    config._useCustomMaxLvl = false;
    stats.MaxAchievedBuildingLevel.Set(29);
    button.Owner().SetActive(true);
    Pass(2 * Step);
    EXPECT_FALSE(button.IsUnlocked());
    EXPECT_EQ(button.Label(), "Perks: with any\nbuilding at level 30");
    stats.MaxAchievedBuildingLevel.Set(30);
    EXPECT_TRUE(button.IsUnlocked());
}

TEST_F(Perks, TheWindowSellsOneLevelATap) {
    auto& window = ui.GetWindow<GlobalBuffPopup>();
    player.RegisterHardTransaction(1000);
    window.Open();
    const GlobalBuffElement& first = *window.Elements().front();
    Button& buy = *first.BuyButton()._innerButton;
    buy.Click();
    buy.Click(); // a finger that taps twice
    EXPECT_EQ(Levels(), 1);
    EXPECT_EQ(first._currentText->Text(), "2%");
    Pass(0.1);
    window.Close(); // in the middle of the celebration
    window.Open();
    EXPECT_EQ(first._currentText->Owner().LocalScale(), Vec3(1));
    while (!paysTwice.IsMax()) {
        Pass(0.5);
        buy.Click();
    }
    EXPECT_FALSE(buy.Owner().IsActive());
    EXPECT_TRUE(first._maxText->Owner().IsActive());
    EXPECT_EQ(player.HardBalance().Get(), 1000 - 635);
}

TEST_F(Perks, ALessonBringsTheFirstOneBackThatWasSwipedAway) {
    auto& window = ui.GetWindow<GlobalBuffPopup>();
    window.Open();
    window._scrollRect->SetNormalizedPosition(0.2f);
    window.SwitchScrollingTo(false);
    EXPECT_EQ(window._scrollRect->NormalizedPosition(), 1);
}

} // namespace
