/*
 * Checks the shop in a test park: which offers it shows, what boxes, ads and gems bring, how its
 * window is laid out and what it reports. The usual course is Open() for the park, then the remote
 * settings, then ContinueOpen() for the window, and Pass() to let layout, fades and countdowns
 * run. Reports pile up in the park's analytics, so tests empty them with TakeReports() before the
 * part they look at.
 */
#include "monetisation/shop/window/ShopWindow.h"

#include <gmock/gmock.h>

#include "analytics/MAnalytics.h"
#include "economy/income/MIncome.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Rect.h"
#include "engine/world/Screen.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "monetisation/shop/AdAttemptButton.h"
#include "monetisation/shop/ShopItem.h"
#include "monetisation/shop/boxes/LootBoxAdAttemptButton.h"
#include "monetisation/shop/boxes/ShopBoxes.h"
#include "monetisation/shop/cards/MoneyForGems.h"
#include "monetisation/shop/cards/ShopGemMoneyButton.h"
#include "monetisation/shop/window/PermanentOffers.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "rewards/boxes/LootBoxInventory.h"
#include "rewards/boxes/opening/LootBoxOpener.h"
#include "rewards/travelbox/TravelBox.h"
#include "support/Reports.h"
#include "support/TestPark.h"
#include "tutorials/park/ShopTutorial.h"
#include "ui/base/MUI.h"

namespace {

using namespace std::chrono_literals;

struct Shop : testing::Test, TestPark {
    ShopWindow& Window() { return scene->container.Get<MUI>().GetWindow<ShopWindow>(); }
    int Gems() { return Get<GameStats>().HardBalance().Get(); }
};

TEST_F(Shop, OffersOfWhatLastsOnlyWhatIsMissing) {
    using Owned = PermanentOffers::Owned;
    using Shown = PermanentOffers::Shown;
    // The large offer goes from big to medium to small as its parts are bought one by one, and
    // nothing is left once the ultimate one is owned. With false as the second argument even a
    // player who owns nothing isn't shown the big one.
    const auto shown = &PermanentOffers::WhatToShow;
    EXPECT_EQ(shown({}, true), (Shown{.boost = true, .noAds = true, .big = true}));
    EXPECT_EQ(shown(Owned{.noAds = true}, true), (Shown{.income = true, .medium = true}));
    EXPECT_EQ(shown(Owned{.noAds = true, .income = true}, true), (Shown{.small = true}));
    EXPECT_EQ(shown(Owned{.noAds = true, .income = true, .ultimate = true}, true), Shown{});
    EXPECT_EQ(shown({}, false), (Shown{.boost = true, .noAds = true}));
}

TEST_F(Shop, SellsBoxesForGemsOrNotAtAll) {
    Open();
    const auto& boxes = scene->container.Get<ShopBoxes>();
    // The 300 gems are the price of all three boxes together, so 299 must buy none of them, not
    // even one or two.
    const LootBoxPurchaseInfo three{LootBoxType::small, 300, 3};
    Get<GameStats>().RegisterHardTransaction(299);
    boxes.Buy(three);
    EXPECT_EQ(Gems(), 299);
    Get<GameStats>().RegisterHardTransaction(1);
    // Drops the earlier reports. The purchase then has to leave three about boxes but a single
    // payment.
    TakeReports(Get<MAnalytics>());
    boxes.Buy(three);
    EXPECT_EQ(Gems(), 0);
    const std::vector<std::string> reports = TakeReports(Get<MAnalytics>(), {"chest_interaction", "gems_payment"});
    EXPECT_EQ(std::ranges::count(reports, "chest_interaction get small hard_currency"), 3);
    EXPECT_EQ(reports.back(), "gems_payment shop gems 300 chest SmallBox 3");
    EXPECT_EQ(scene->container.Get<LootBoxInventory>().LootBoxAmount(), 2); // the first one is open
    EXPECT_EQ(scene->container.Get<LootBoxOpener>().LeftAmount(), 2);
}

TEST_F(Shop, ItsFirstViewCutsNoNameOrPrice) {
    Open();
    Window().SetChestsState(true, true);
    Window().ContinueOpen(); // past the queue
    Pass(1);
    const float end = Window()._visiblePart->Corners()[0].y;
    int seen = 0;
    for (const ShopItem* card : Window()._contentRect->Owner().FindAllBelow<ShopItem>()) {
        const Object *name = card->Owner().FindPath("Name"), *price = card->Owner().FindPath("Buy");
        // Skips cards whose name begins below the visible part, as they aren't in the first view.
        // Where the name can be seen, the whole price must be above the lower edge too.
        if (!name || !price || !card->Owner().IsActive() || name->Find<Rect>()->Corners()[1].y < end) continue;
        EXPECT_GT(price->Find<Rect>()->Corners()[0].y, end) << card->Owner().name;
        ++seen;
    }
    // Without this the test would also pass if no card had been looked at.
    EXPECT_GT(seen, 2);
}

TEST_F(Shop, HasNoEmptyRoomBelowAFewShelves) {
    Open();
    // The height of the visible part less that of the list: 0 when the list just fills it,
    // negative when there is something to scroll.
    const auto emptyRoomIn = [this](Vec2 window) {
        Get<Screen>().Size.Set(window);
        Window().ContinueOpen();
        Pass(1);
        const float room = Window()._visiblePart->Size().y - Window()._contentRect->Owner().Find<Rect>()->Size().y;
        Window().Close();
        Pass(1);
        return room;
    };
    EXPECT_NEAR(emptyRoomIn({1920, 1080}), 0, 1);
    EXPECT_LT(emptyRoomIn({1080, 1920}), -100) << "a phone's list goes on";
    // The wide screen comes again after the tall one, to show that the height set for one is not
    // kept for the other.
    EXPECT_NEAR(emptyRoomIn({1920, 1080}), 0, 1);
}

TEST_F(Shop, GuardsBusyFingersEachTimeItOpens) {
    Open();
    // The window is closed while its guard still holds and opened again at once. The second check
    // comes 0.8 s after the first opening, when a guard still counting from then would have let
    // go, as the 0.7 s below show.
    for (int i = 0; i < 2; ++i) {
        Window().ContinueOpenByFade();
        Pass(0.4);
        EXPECT_FALSE(Window()._touch->_takesTouches) << "opened " << i + 1 << " times";
        Window().Close();
    }
    Window().ContinueOpenByFade();
    Pass(0.7);
    EXPECT_TRUE(Window()._touch->_takesTouches);
}

TEST_F(Shop, GivesGemsForAFewAdsInARow) {
    Open();
    // The cooldown of 86400 s is 24 hours and starts with the first of the three ads. Two hours
    // later a little less than 22 are left, hence "21:59:", and another 22 bring all three
    // attempts back.
    SetRemote("shop_gems_for_ad", R"([{"Attempts":3,"Cooldown":86400,"Gems":3}])");
    Window().ContinueOpen(); // past the queue
    Pass(0.1);
    AdAttemptButton& button = Window().ShopTutorialButton();
    UIRewardedButton& ad = *button._rewardedButton;
    const auto watch = [&] {
        ad.SetFree(true);
        ad.Button().Click();
        Pass(0.1);
    };
    EXPECT_TRUE(Window().HasActiveOffer());
    watch(); // at ten o'clock
    process->clock.Shift(1h);
    watch();
    process->clock.Shift(1h);
    watch();
    EXPECT_EQ(Gems(), 9);
    EXPECT_FALSE(ad.Owner().IsActive());
    EXPECT_EQ(button._cooldownText->Text().substr(0, 6), "21:59:"); // since the first
    process->clock.Shift(22h);
    Pass(0.1);
    EXPECT_TRUE(ad.Owner().IsActive());
    EXPECT_EQ(button.LeftAttempts(), 3);
}

TEST_F(Shop, StaysMarkedWhileThereAreTravelBoxesForAds) {
    Prefs().SetInt("SW_ChestsActivated", 1);
    Open();
    // No gems for ads, so that only the travel boxes can mark the shop.
    SetRemote("shop_gems_for_ad", "[]");
    Window().ContinueOpen(); // past the queue
    Pass(0.1);
    auto& box = scene->container.Get<TravelBox>();
    box.GiveReward(); // the free one of the day
    Window().Close();
    // The free box is gone but those for ads are left, and the mark must stay until the last of
    // them is taken.
    EXPECT_TRUE(Window().HasActiveOffer());
    while (box.State() == TravelBoxState::AdsLeft) box.GiveForAd();
    EXPECT_FALSE(Window().HasActiveOffer());
}

TEST_F(Shop, ShutsNobodyInWhenTheStudioGivesNoFreeGems) {
    auto& lesson = scene->container.Get<ShopTutorial>();
    int lessons = 0;
    lesson.ShopVisited.Subscribe([&lessons] { ++lessons; }).ForGood();
    Open();
    // The lesson is played once with free gems to take and once without.
    for (const char* gems : {R"([{"Attempts":3,"Cooldown":86400,"Gems":3}])", "[]"}) {
        SetRemote("shop_gems_for_ad", gems);
        Window().ContinueOpen(); // past the queue
        lesson.Subscribe();
        Pass(1);
        const AdAttemptButton& free = Window().ShopTutorialButton();
        // The lesson locks the close button only while there is a free button to press. Without
        // one, a locked window could never be left.
        EXPECT_EQ(Window().CloseButton().IsUsable(), !free.Owner().IsActive()) << gems;
        if (free.Owner().IsActive()) free.FreeButton().Click();
        Window().Close();
        Pass(1);
    }
    EXPECT_EQ(lessons, 2);
}

TEST_F(Shop, IsNotMarkedForTheBoxThatStandsInForTravelBoxes) {
    Open();
    Window().SetChestsState(true, false);
    SetRemote("use_travel_box", "false");
    // With the gems for ads gone too, the box for an ad is the only thing left that could mark the
    // shop, and it must not.
    SetRemote("shop_gems_for_ad", "[]");
    Window().ContinueOpen(); // past the queue
    Pass(0.1);
    ASSERT_TRUE(Window().Owner().FindBelow<LootBoxAdAttemptButton>()->IsActive());
    EXPECT_FALSE(Window().HasActiveOffer());
}

TEST_F(Shop, TellsOfTheCardsThatCameIntoSight) {
    Open();
    TakeReports(Get<MAnalytics>());
    // Taking the reports also removes them, so each call tells only what came since the one
    // before.
    const auto seen = [this] {
        std::string all;
        for (const std::string& report : TakeReports(Get<MAnalytics>(), {"offer_interaction"})) all += report;
        return all;
    };
    Window().ContinueOpen(); // past the queue
    Pass(1);
    EXPECT_THAT(seen(), testing::HasSubstr("ShopView com.vantrell.splashvale.no_ads"));
    // Bought while the window is open, this makes room for another card, which is reported only
    // when the shop is opened again.
    Get<MNonConsumables>().GetUnit<NoAdsNonConsumable>().Activate();
    Pass(1);
    EXPECT_EQ(seen(), "") << "the purchase of one uncovers another";
    Window().Close();
    Window().ContinueOpen();
    Pass(1);
    EXPECT_THAT(seen(), testing::HasSubstr("ShopView com.vantrell.splashvale.permanent_x2"));
}

TEST_F(Shop, ReportsOnlyAdsThatItShows) {
    Open();
    SetRemote("use_travel_box", "true"); // it stands in the place of the box for an ad
    Window().SetChestsState(true, true);
    // The second visit shows that an ad is reported at each opening, not just at the first.
    for (int visit = 0; visit < 2; ++visit) {
        TakeReports(Get<MAnalytics>());
        Window().ContinueOpen(); // past the queue
        const std::vector<std::string> seen = TakeReports(Get<MAnalytics>(), {"ad_view_interaction"});
        const auto isSeen = [&seen](const char* ad) {
            return std::ranges::any_of(seen, [ad](const auto& report) { return report.find(ad) != report.npos; });
        };
        EXPECT_TRUE(isSeen("shop_gems_small"));
        EXPECT_FALSE(isSeen("shop_box"));
        Window().Close();
    }
}

TEST_F(Shop, SellsMoneyForGems) {
    Build({.type = StationType::Slide});
    Open();
    const auto& money = scene->container.Get<MoneyForGems>();
    auto& profit = stats.Station(StationType::Slide).ProfitMultiplier;
    // Brings the income to 1500 per second before the window opens and fills in its text. The 270K
    // on the button are then 180 seconds of income.
    profit.Set(static_cast<float>(1500 / scene->container.Get<MIncome>().GetIncomePerSecond()));
    Window().ContinueOpen();
    EXPECT_EQ(Window().Owner().FindBelow<ShopGemMoneyButton>()->_amountText->Text(), "270K");
    const double before = stats.Money.Get(), amount = money.Amount();
    ASSERT_GT(amount, 0);
    money.BuySoft(10, amount, scene->Root());
    // The purchase without gems must leave the money as it was, so the same starting value serves
    // for the one that succeeds.
    EXPECT_EQ(stats.Money.Get(), before) << "no gems";
    Get<GameStats>().RegisterHardTransaction(10);
    money.BuySoft(10, amount, scene->Root());
    EXPECT_EQ(Gems(), 0);
    EXPECT_NEAR(stats.Money.Get() - before, amount, amount * 0.1);
}

} // namespace
