#include <fmt/format.h>
#include <gtest/gtest.h>

#include "economy/perks/GlobalBuffPopup.h"
#include "engine/widgets/Image.h"
#include "engine/world/Application.h"
#include "monetisation/ads/MAds.h"
#include "monetisation/offers/OfferPause.h"
#include "monetisation/offers/OffersPark.h"
#include "monetisation/offers/UnaskedOffers.h"
#include "monetisation/offers/daily/DailyOffer.h"
#include "monetisation/offers/daily/DailyOfferPopup.h"
#include "monetisation/offers/starterpack/StarterPackController.h"
#include "monetisation/offers/starterpack/StarterPackWindow.h"
#include "monetisation/offers/tickets/TicketsOfferPopup.h"
#include "monetisation/offers/ultimate/UltimateOfferController.h"
#include "monetisation/offers/ultimate/UltimateOfferWindow.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "monetisation/purchases/ProductCatalogue.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "outfits/window/UIOutfitsPopup.h"
#include "platform/ads/IAdService.h"
#include "rewards/daily/DailyCalendar.h"
#include "rewards/outfits/OutfitReward.h"
#include "saves/time/LocalDays.h"
#include "start/greetings/GameStartEvent.h"
#include "view/input/UIClickableZone.h"

namespace {

using namespace std::chrono_literals;

TEST(DailyOffer, RunsForTwoHoursFromTheFirstSessionOfADay) {
    struct Case {
        const char* about;
        std::optional<std::chrono::minutes> begunAgo; // none: never yet
        const char* says;                             // nothing: it isn't there
    };
    for (const Case& c : {Case{"the first day with boxes", std::nullopt, ""}, Case{"the next day", 24h, "1h 59m"},
                          Case{"half an hour later", 30min, "1h 29m"}, Case{"this very moment", 0min, "1h 59m"},
                          Case{"when it is over", 121min, ""}, Case{"with the clock set back", -10min, ""},
                          Case{"after days with a wrong clock", -72h, "1h 59m"}}) {
        SCOPED_TRACE(c.about);
        OffersPark park;
        if (c.begunAgo) park.SaveMoment("DO_LastSessionDate", park.Today() - *c.begunAgo);
        park.Begin();
        EXPECT_EQ(park.IsThere("DailyOffer") ? park.Says("DailyOffer") : "", c.says);
        EXPECT_EQ(park.Prefs().GetInt("DO_TakenToday"), *c.says ? 0 : 1);
    }
}

TEST(DailyOffer, ComesFlyingToItsButtonTheFirstTime) {
    OffersPark park(1); // nothing greets
    park.SaveMoment("DO_LastSessionDate", park.Today() - 24h);
    park.Prefs().SetString("starter_pack_timer", "Done");
    park.Begin();
    const Object& picture = park.Button("DailyOffer")._picture->Owner();
    const Object* home = picture.Parent();
    EXPECT_FALSE(picture.IsActiveItself());
    ASSERT_GE(park.Until([&] { return picture.Parent() != home; }, 3), 0);
    park.Button("DailyOffer").Click();
    EXPECT_FALSE(park.ui.GetWindow<DailyOfferPopup>().IsOpened.Get());
    ASSERT_GE(park.Until([&] { return picture.Parent() == home && !park.queue.HasCurrentEvent(); }, 3), 0);
    park.Button("DailyOffer").Click();
    EXPECT_TRUE(park.ui.GetWindow<DailyOfferPopup>().IsOpened.Get());
}

TEST(DailyOffer, IsOverOnceItIsBoughtAndTheQueueGoesOn) {
    OffersPark park(1); // nothing greets
    park.SaveMoment("DO_LastSessionDate", park.Today() - 24h);
    park.Prefs().SetInt("DailyOffer_IconShown", 1);
    park.Prefs().SetString("starter_pack_timer", "Done");
    park.Begin();
    ASSERT_GE(park.Until([&] { return !park.queue.HasCurrentEvent(); }, 5), 0);
    auto& popup = park.ui.GetWindow<DailyOfferPopup>();
    park.Button("DailyOffer").Click();
    ASSERT_TRUE(popup.IsOpened.Get());
    const std::string today = popup.ProductID();
    popup.SetOfferParams(park.Today() + 24h, 1);
    EXPECT_NE(popup.ProductID(), today) << "tomorrow there is something else";
    popup.SetOfferParams(park.Today(), DailyOffer::OfferDuration);
    park.Deliver(popup.ProductID());
    EXPECT_FALSE(park.IsThere("DailyOffer"));
    EXPECT_TRUE(park.queue.HasCurrentEvent()) << "until its box was seen";
    popup.CloseByFade();
    park.LookAtLoot();
    ASSERT_GE(park.Until([&] { return !park.queue.HasCurrentEvent(); }, 5), 0);
}

TEST(StarterPack, BeginsWhenItIsFirstSeenAndEndsForGoodWhenItIsBought) {
    OffersPark park(1);
    park.Begin(false);
    park.Pass(3);
    EXPECT_FALSE(park.Prefs().HasKey("starter_pack_timer")) << "there are no boxes yet";
    park.shop.SetChestsState(true, true);
    EXPECT_NEAR(park.Until([&] { return park.Prefs().HasKey("starter_pack_timer"); }, 30), UnaskedOffers::Quiet, 2);
    auto& window = dynamic_cast<StarterPackWindow&>(park.ui._windowLoaderModule.GetWindow("StarterPackWindow"));
    EXPECT_EQ(window._timer->Text(), "6d 23h 59m 59s");
    EXPECT_EQ(park.Says("StarterPack"), "6d 23h");
    park.Deliver(window.ProductID());
    EXPECT_EQ(park.Prefs().GetString("starter_pack_timer"), "Done");
    EXPECT_FALSE(park.IsThere("StarterPack"));
    EXPECT_EQ(park.Get<MInventory>().Items().Count(), 1u);
}

TEST(StarterPack, NeverOpensByItselfForWhoHasItsClothes) {
    for (const int session : {1, 2}) {
        OffersPark park(session);
        if (session == 2) park.Prefs().SetString("starter_pack_timer", "\"2026-03-03T17:45:00+05:45\"");
        park.Get<MInventory>().AddNewItem(*park.services.Get<StarterPackController>().Clothes().front());
        park.Begin();
        EXPECT_EQ(park.Greeting(), "");
        EXPECT_TRUE(park.IsThere("StarterPack")) << "who wants the rest of it finds it";
    }
}

TEST(StarterPack, GoesOnTwoDaysLaterAsTheOnlyOfferThatGreets) {
    OffersPark park;
    park.Prefs().SetString("starter_pack_timer", "\"2026-03-03T17:45:00+05:45\"");
    park.SaveMoment("DO_LastSessionDate", park.Today() - 24h);
    park.Begin();
    EXPECT_EQ(park.Says("StarterPack"), "4d 23h");
    ASSERT_GE(park.Until([&] { return !park.ui._windowLoaderModule.AllLoadedWindows().empty(); }, park.Soon), 0);
    Window& window = park.ui._windowLoaderModule.GetWindow("StarterPackWindow");
    ASSERT_GE(park.Until([&] { return window.IsOpened.Get(); }, 3), 0);
    EXPECT_TRUE(dynamic_cast<StarterPackWindow&>(window)._timer->Text().starts_with("4d 23h 59m"));
    window.CloseByButton();
    EXPECT_LT(park.Until([&] { return park.ui.GetWindow<DailyOfferPopup>().IsOpened.Get(); }, 20), 0);
}

TEST(Offers, OneGreetsEachFortnightAndNeverTheSameTwiceRunning) {
    struct Case {
        const char* last; // greeted
        int daysAgo;
        const char* greets;
    };
    const char *starterPack = "StarterPackController_IconShown", *dailyOffer = "DailyOffer_IconShown";
    for (const Case& c : {Case{dailyOffer, 14, "starter_pack"}, Case{starterPack, 14, "daily_offer"},
                          Case{starterPack, 28, "starter_pack"}, Case{dailyOffer, 13, ""}}) {
        SCOPED_TRACE(c.greets);
        OffersPark park;
        park.Prefs().SetString("starter_pack_timer", "\"2026-03-03T17:45:00+05:45\"");
        park.SaveMoment("DO_LastSessionDate", park.Today() - 24h);
        park.Prefs().SetString("OfferGreeting_Offer", c.last);
        park.Prefs().SetString("OfferGreeting_Date",
                               ToJsonTime(park.process->clock, park.Today() - std::chrono::days{c.daysAgo}));
        park.Begin();
        EXPECT_EQ(park.Greeting(), *c.greets ? "com.vantrell.splashvale." + std::string(c.greets) : "");
    }
}

TEST(TicketsOffer, ComesAfterSomeAdsOnceADayAndGrowsUntilItIsBought) {
    OffersPark park;
    park.TicketsComeSoon();
    park.Prefs().SetString("starter_pack_timer", "Done");
    park.Begin();
    const auto popup = [&]() -> TicketsOfferPopup& { // it doesn't stay loaded
        return dynamic_cast<TicketsOfferPopup&>(park.ui._windowLoaderModule.GetWindow("TicketsOfferPopup"));
    };
    const auto watchAdsUntilOffer = [&] {
        for (int ads = 1; ads < 10; ++ads) {
            park.Get<MAds>().RewardReceived.Raise();
            if (park.Until([&] { return popup().IsOpened.Get(); }, park.Soon) >= 0) return ads;
        }
        return 0;
    };
    struct Offer {
        int ads; // of this day
        const char* pack;
        int counted;
    };
    for (const Offer& offer : {Offer{3, "0", 3}, Offer{1, "1", 8}, Offer{1, "2", 13}, Offer{1, "2", 18}}) {
        EXPECT_EQ(watchAdsUntilOffer(), offer.ads);
        EXPECT_TRUE(popup().ProductID().ends_with(offer.pack)) << popup().ProductID();
        EXPECT_EQ(park.Prefs().GetInt("TO_AdsAmount"), offer.counted);
        popup().CloseByButton();
        park.Pass(3); // it leaves
        park.Get<OfferPause>().End();
        EXPECT_EQ(watchAdsUntilOffer(), 0) << "on the same day";
        EXPECT_EQ(park.Prefs().GetInt("TO_AdsAmount"), offer.counted + 4);
        park.process->clock.Shift(24h);
    }
    park.Deliver("com.vantrell.splashvale.tickets_offer_2");
    EXPECT_EQ(park.Prefs().GetInt("TO_AdsAmount"), 3);
    EXPECT_EQ(park.Prefs().GetInt("TO_LevelIndex"), 0);
}

TEST(UltimateOffer, HoldsWhatThePlayerLacks) {
    OffersPark park;
    park.Get<GameStats>().SetLevelNumber(1);
    park.Prefs().SetInt("UltimateOfferController_IconShown", 1);
    park.Begin();
    auto& window = park.ui.GetWindow<UltimateOfferWindow>();
    const auto hasPrices = [&] {
        return park.Get<MIAPManager>().CheckForFetched(window.Products().front()) != nullptr;
    };
    ASSERT_GE(park.Until(hasPrices), 0);
    const auto offered = [&] {
        window.Open();
        const std::string product = window.ProductID();
        const int cheaper = ShopIAPButton::Discount(window._buyButton->_fakePriceMultiplier);
        EXPECT_EQ(park.Says("UltimateOffer"), fmt::format("-{}%", cheaper)) << "than its parts, one by one";
        window.Close();
        return park.Says("UltimateOffer") + " " + product.substr(product.rfind('_') + 1);
    };
    const auto& owned = park.Get<MNonConsumables>();
    EXPECT_EQ(offered(), "-50% 1");
    owned.GetUnit<NoAdsNonConsumable>().Activate();
    EXPECT_EQ(offered(), "-56% medium");
    owned.GetUnit<PermanentIncomeNonConsumable>().Activate();
    EXPECT_EQ(offered(), "-50% 2");
    park.Deliver(window.ProductID());
    EXPECT_TRUE(owned.GetUnit<UltimateOfferNonConsumable>().Activated());
    EXPECT_FALSE(park.IsThere("UltimateOffer"));
}

TEST(UltimateOffer, GivesWayToWhatThePlayerBeginsInTheSecondBefore) {
    OffersPark park;
    park.Get<GameStats>().SetLevelNumber(1);
    park.Prefs().SetString("starter_pack_timer", "Done");
    park.services.Get<DailyCalendar>().Collect(1);
    park.Begin();
    park.game->StarsAmountInitialized.Set(true);
    park.game->LevelStarsAmount.Set(1);
    const auto& offer = park.ui.GetWindow<UltimateOfferWindow>();
    const auto comes = [&] { return offer.IsOpened.Get(); };
    ASSERT_GE(park.Until([&] { return !park.services.Get<UIClickableZone>().IsUnlocked(); }, park.Soon), 0);
    park.shop.Open();
    EXPECT_LT(park.Until(comes, 20), 0);
    park.shop.Close();
    EXPECT_GE(park.Until(comes, park.Soon), 0);
}

TEST(UltimateOffer, LetsTheStarterPackComeFirst) {
    OffersPark park;
    park.Get<GameStats>().SetLevelNumber(1);
    park.services.Get<DailyCalendar>().Collect(1);
    park.Begin();
    park.game->StarsAmountInitialized.Set(true);
    const auto& offer = park.services.Get<UltimateOfferController>();
    EXPECT_FALSE(offer.CanShow());
    EXPECT_EQ(park.Greeting(), "com.vantrell.splashvale.starter_pack");
    park.process->clock.Shift(OfferPause::ToAnother);
    EXPECT_TRUE(offer.CanShow());
}

// What costs as much as another or more gives something that the other doesn't.
TEST(Offers, NoneIsWorseThanAnother) {
    TestPark park;
    const auto& catalogue = park.Get<ProductCatalogue>();
    const std::string begin = "com.vantrell.splashvale.";
    std::map<std::string, std::map<std::string, int>> offers;
    for (const char* name : {"starter_pack", "daily_offer", "daily_offer_tickets", "daily_offer_boosters",
                             "items_offer_rare", "items_offer_epic", "items_offer_legendary", "items_offer_mythical"})
        for (const auto& reward : catalogue.RewardsOf(begin + name)) {
            const auto* clothes = dynamic_cast<const OutfitReward*>(reward.get());
            const auto& pieces = park.Get<OutfitsConfig>();
            const auto rarity = [&] { return pieces.GetItem(clothes->_config.Set, clothes->_config.BodyPart).Rarity; };
            const std::string what = clothes ? boost::describe::enum_to_string(rarity(), "") : reward->Preview();
            offers[name][what] += reward->_amount;
        }
    for (const auto& [offer, gives] : offers)
        for (const auto& [other, otherGives] : offers) {
            if (offer == other ||
                std::stod(catalogue.Find(begin + offer)->price) < std::stod(catalogue.Find(begin + other)->price))
                continue;
            EXPECT_TRUE(std::ranges::any_of(gives,
                                            [&](const auto& thing) {
                                                const auto same = otherGives.find(thing.first);
                                                return same == otherGives.end() || same->second < thing.second;
                                            }))
                << offer << " beside " << other;
        }
}

TEST(Offers, NoneGreetsBeforeTheGiftOfTheDay) {
    for (const bool isTaken : {false, true}) {
        OffersPark park;
        auto& calendar = park.services.Get<DailyCalendar>();
        calendar.IsKnown = true;
        if (isTaken) calendar.Collect(1);
        park.Prefs().SetString("starter_pack_timer", "Done");
        park.SaveMoment("DO_LastSessionDate", park.Today() - 24h);
        park.Begin();
        const auto& popup = park.ui.GetWindow<DailyOfferPopup>();
        const auto greets = [&] { return park.Until([&] { return popup.IsOpened.Get(); }, park.Soon) >= 0; };
        EXPECT_EQ(greets(), isTaken);
        if (isTaken) continue;
        calendar.Collect(1);
        EXPECT_TRUE(greets()) << "who comes once a day sees it, too";
    }
}

TEST(Offers, NoneComesWhileThePlayerArrives) {
    OffersPark park;
    park.Prefs().SetString("starter_pack_timer", "\"2026-03-03T17:45:00+05:45\"");
    park.Begin();
    park.Get<Application>().Paused.Raise(false);
    const auto& loader = park.ui._windowLoaderModule;
    const auto isOffered = [&] {
        return std::ranges::any_of(loader.AllLoadedWindows(),
                                   [](const Window* window) { return window->IsOpened.Get(); });
    };
    EXPECT_GE(park.Until(isOffered, OfferPause::Arrival + park.Soon), OfferPause::Arrival);
}

TEST(Offers, NoneThatWasClosedComesAgainInTheSameVisit) {
    for (const bool isOpenedByPlayer : {false, true}) {
        SCOPED_TRACE(isOpenedByPlayer);
        OffersPark park;
        park.Begin();
        park.game->GameResumedAgain.Raise(); // the player looked at a message
        park.Pass(2);
        if (isOpenedByPlayer) park.services.Get<StarterPackController>().OpenWindowFromButton();
        Window& window = park.ui._windowLoaderModule.GetWindow("StarterPackWindow");
        ASSERT_GE(park.Until([&] { return window.IsOpened.Get(); }, park.Soon), 0);
        window.CloseByButton();
        park.Pass(3);
        EXPECT_LT(park.Until([&] { return window.IsOpened.Get(); }, OfferPause::Length + park.Soon), 0);
    }
}

TEST(Offers, NoneOpensOnTopOfAWindowThatFillsTheScreen) {
    OffersPark park;
    park.Prefs().SetString("starter_pack_timer", "Done");
    park.Begin();
    ASSERT_GE(park.Until([&] { return !park.queue.HasCurrentEvent(); }, 5), 0);
    for (Window* window :
         std::initializer_list<Window*>{&park.ui.GetWindow<GlobalBuffPopup>(), &park.ui.GetWindow<UIOutfitsPopup>()}) {
        window->Open();
        EXPECT_TRUE(window->IsOpened.Get());
        EXPECT_TRUE(park.queue.HasCurrentEvent()) << "others wait";
        window->Close();
        EXPECT_FALSE(park.queue.HasCurrentEvent());
    }
}

TEST(Offers, NoneFollowsAnother) {
    OffersPark park;
    park.TicketsComeSoon();
    park.Prefs().SetString("starter_pack_timer", "Done");
    park.Begin();
    park.ui.GetWindow<UltimateOfferWindow>().Open();
    park.ui.GetWindow<UltimateOfferWindow>().Close();
    const auto& loader = park.ui._windowLoaderModule;
    const auto isOffered = [&] {
        for (const Window* window : loader.AllLoadedWindows())
            if (window->IsOpened.Get()) return true;
        return false;
    };
    for (int ads = 0; ads < 5; ++ads) park.Get<MAds>().RewardReceived.Raise();
    EXPECT_LT(park.Until(isOffered, OfferPause::Length + 1), 0);
    park.Get<MAds>().RewardReceived.Raise();
    EXPECT_GE(park.Until(isOffered, park.Soon), 0);
}

TEST(Offers, NoneComesSoonAfterAnAdOrWhileThePlayerIsAtSomething) {
    OffersPark park;
    park.Prefs().SetString("starter_pack_timer", "Done");
    park.Begin();
    auto& offers = park.services.Get<UnaskedOffers>();
    int shown = 0;
    std::function<void()> close;
    const auto show = [&](const std::function<void()>& onFinished) {
        ++shown;
        close = onFinished;
    };
    const auto comes = [&] { return shown > 0; };
    park.Get<IAdService>().Interstitial().Hidden.Raise({});
    offers.Add({"Praise", 1}, show, {.isForMoney = false});
    EXPECT_FALSE(offers.IsWelcome({"Another", 1})) << "one is coming";
    EXPECT_LT(park.Until(comes, OfferPause::AfterAd - 1), 0);
    auto& outfits = park.ui.GetWindow<UIOutfitsPopup>();
    outfits.Open();
    EXPECT_LT(park.Until(comes, 60), 0);
    outfits.Close();
    EXPECT_NEAR(park.Until(comes, park.Soon), UnaskedOffers::Quiet, 1);
    close();

    offers.Add({"Another", 1}, show, {.isForMoney = false});
    EXPECT_LT(park.Until([&] { return shown > 1; }, OfferPause::Length - 1), 0) << "one is enough for a short visit";
    EXPECT_GE(park.Until([&] { return shown > 1; }, park.Soon), 0);
}

TEST(Offers, OneThatIsNoLongerWantedHoldsUpNoOther) {
    OffersPark park;
    park.Prefs().SetString("starter_pack_timer", "Done");
    park.Begin();
    auto& offers = park.services.Get<UnaskedOffers>();
    bool wasAsked = false;
    offers.Add({"Bought", 1},
               [&](const std::function<void()>& onFinished) {
                   wasAsked = true;
                   onFinished();
               },
               {});
    ASSERT_GE(park.Until([&] { return wasAsked; }, park.Soon), 0);
    EXPECT_TRUE(offers.IsWelcome({"Another", 1}));
}

// Or the lock that a change of parks sets never opens.
TEST(Offers, AllThatGreetsIsInThePark) {
    OffersPark park;
    std::istringstream names(park.Get<MRemoteConfig>().GetStringValue("start_windows_queue"));
    std::vector<std::string> listed, there;
    for (std::string name; std::getline(names, name, ',');) listed.push_back(name);
    for (const GameStartEvent* event : park.scene->Root().FindAllBelow<GameStartEvent>())
        there.push_back(boost::describe::enum_to_string(event->EventType(), ""));
    std::ranges::sort(listed);
    std::ranges::sort(there);
    EXPECT_EQ(listed, there);
}

} // namespace
