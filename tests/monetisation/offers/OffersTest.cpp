/*
 * Checks when offers appear, what they contain and how they share the event queue with other
 * windows. Most tests make an OffersPark, write the saves that decide the case, call Begin and
 * then watch a button, a window or the queue. Purchases are delivered directly by product, without
 * a store. Flags such as a finished starter pack or an icon already shown keep the other offers
 * from interfering. Two tests inspect data instead: the catalogue for offers that aren't worth
 * their price, and the configured greetings for names that the park lacks.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "economy/perks/GlobalBuffPopup.h"
#include "engine/widgets/Image.h"
#include "monetisation/ads/MAds.h"
#include "monetisation/offers/OffersPark.h"
#include "monetisation/offers/daily/DailyOffer.h"
#include "monetisation/offers/daily/DailyOfferPopup.h"
#include "monetisation/offers/starterpack/StarterPackWindow.h"
#include "monetisation/offers/tickets/TicketsOfferPopup.h"
#include "monetisation/offers/ultimate/UltimateOfferController.h"
#include "monetisation/offers/ultimate/UltimateOfferWindow.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "monetisation/purchases/ProductCatalogue.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "outfits/window/UIOutfitsPopup.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "rewards/daily/window/DailyRewardPopup.h"
#include "rewards/outfits/OutfitReward.h"
#include "settings/RateUsPopup.h"
#include "start/greetings/GameStartEvent.h"
#include "view/input/UIClickableZone.h"

namespace {

using namespace std::chrono_literals;

// The saved moment decides: within two hours the offer goes on, after a day it begins anew. The
// label rounds down, so a fresh offer reads 1h 59m and one begun 30 minutes ago 1h 29m.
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
        // Left out in the first case, so that the key is missing altogether.
        if (c.begunAgo) park.SaveMoment("DO_LastSessionDate", park.Today() - *c.begunAgo);
        park.Begin();
        EXPECT_EQ(park.IsThere("DailyOffer") ? park.Says("DailyOffer") : "", c.says);
        // The mark is set whenever the offer isn't there, also if nobody has bought it.
        EXPECT_EQ(park.Prefs().GetInt("DO_TakenToday"), *c.says ? 0 : 1);
    }
}

TEST(DailyOffer, ComesFlyingToItsButtonTheFirstTime) {
    OffersPark park(1); // nothing greets
    park.SaveMoment("DO_LastSessionDate", park.Today() - 24h);
    // Keeps the starter pack from opening and taking the queue during the flight.
    park.Prefs().SetString("starter_pack_timer", "Done");
    park.Begin();
    const Object& picture = park.Button("DailyOffer")._picture->Owner();
    const Object* home = picture.Parent();
    EXPECT_FALSE(picture.IsActiveItself());
    // While it flies, the picture hangs under another parent; that is how the test knows that the
    // flight is on.
    ASSERT_GE(park.Until([&] { return picture.Parent() != home; }, 3), 0);
    // The button must ignore clicks until the picture has landed and the queue is free.
    park.Button("DailyOffer").Click();
    EXPECT_FALSE(park.ui.GetWindow<DailyOfferPopup>().IsOpened.Get());
    ASSERT_GE(park.Until([&] { return picture.Parent() == home && !park.queue.HasCurrentEvent(); }, 3), 0);
    park.Button("DailyOffer").Click();
    EXPECT_TRUE(park.ui.GetWindow<DailyOfferPopup>().IsOpened.Get());
}

TEST(DailyOffer, IsOverOnceItIsBoughtAndTheQueueGoesOn) {
    OffersPark park(1); // nothing greets
    park.SaveMoment("DO_LastSessionDate", park.Today() - 24h);
    // The icon counts as shown, so there is no flight to wait for.
    park.Prefs().SetInt("DailyOffer_IconShown", 1);
    park.Prefs().SetString("starter_pack_timer", "Done");
    park.Begin();
    ASSERT_GE(park.Until([&] { return !park.queue.HasCurrentEvent(); }, 5), 0);
    auto& popup = park.ui.GetWindow<DailyOfferPopup>();
    park.Button("DailyOffer").Click();
    ASSERT_TRUE(popup.IsOpened.Get());
    const std::string today = popup.ProductID();
    // The product follows from the date. Today's is set again below, so that the delivery matches
    // the offer that is running.
    popup.SetOfferParams(park.Today() + 24h, 1);
    EXPECT_NE(popup.ProductID(), today) << "tomorrow there is something else";
    popup.SetOfferParams(park.Today(), DailyOffer::OfferDuration);
    park.Deliver(popup.ProductID());
    EXPECT_FALSE(park.IsThere("DailyOffer"));
    // The purchase holds the queue although the button is gone already, so that nothing opens over
    // the loot.
    EXPECT_TRUE(park.queue.HasCurrentEvent()) << "until its box was seen";
    popup.CloseByFade();
    park.LookAtLoot();
    const auto isNextClothes = [&] { // the first ones were in the box
        return park.queue.HasCurrentEvent() && park.queue.CurrentEventType().name == "PuttingOnOutfitTutorial";
    };
    // Two endings are right: the queue is empty, or it has moved on to the lesson about clothes.
    ASSERT_GE(park.Until([&] { return !park.queue.HasCurrentEvent() || isNextClothes(); }, 5), 0);
}

// The seven days are counted from the first sight, not from the installation: the key is still
// missing after 3 s without boxes.
TEST(StarterPack, BeginsWhenItIsFirstSeenAndEndsForGoodWhenItIsBought) {
    OffersPark park(1);
    park.Begin(false);
    park.Pass(3);
    EXPECT_FALSE(park.Prefs().HasKey("starter_pack_timer")) << "there are no boxes yet";
    park.shop.SetChestsState(true, true);
    // Until returns the seconds it took: the pack opens about one second after the boxes are
    // there.
    EXPECT_NEAR(park.Until([&] { return park.Prefs().HasKey("starter_pack_timer"); }, 5), 1, 0.3);
    auto& window = dynamic_cast<StarterPackWindow&>(park.ui._windowLoaderModule.GetWindow("StarterPackWindow"));
    EXPECT_EQ(window._timer->Text(), "6d 23h 59m 59s");
    EXPECT_EQ(park.Says("StarterPack"), "6d 23h");
    park.Deliver(window.ProductID());
    // The word takes the place of the start time, which ends the offer for later sessions too.
    EXPECT_EQ(park.Prefs().GetString("starter_pack_timer"), "Done");
    EXPECT_FALSE(park.IsThere("StarterPack"));
    EXPECT_EQ(park.Get<MInventory>().Items().Count(), 1u);
}

TEST(StarterPack, ItsWindowStaysUntilWhatItHasSoldWasSeen) {
    OffersPark park(1);
    park.Begin(false);
    park.shop.SetChestsState(true, true);
    auto& window = dynamic_cast<StarterPackWindow&>(park.ui._windowLoaderModule.GetWindow("StarterPackWindow"));
    ASSERT_GE(park.Until([&] { return window.IsOpened.Get(); }, 5), 0);
    bool isSeen = false;
    const Subscription seen = window.Finished.SubscribeOnce([&isSeen] { isSeen = true; });
    // Held before the purchase, so that the loot can't be shown and the window has something to
    // wait for.
    park.queue.Hold(); // a box is on the screen
    window._buyButton->Purchased.Raise();
    park.Pass(1);
    park.Deliver(window.ProductID()); // the offer is over
    // Neither the delivery nor these five seconds may finish the window, although the offer itself
    // is over.
    park.Pass(5);
    EXPECT_FALSE(isSeen);
    park.queue.GoOn();
    park.Pass(0.1);
    EXPECT_TRUE(isSeen);
}

TEST(Offers, WhichAreNamedGreetFromTheSecondSessionOnAndOnceInAPark) {
    for (const int session : {1, 2}) {
        // The remote list names the daily offer alone, so the starter pack runs without opening.
        OffersPark park(session, {{"start_windows_queue", "DailyOffer"}});
        // In UTC this is two days before the park's noon, so 7 - 2 = 5 days are left, which reads
        // 4d 23h a moment later.
        park.Prefs().SetString("starter_pack_timer", "\"2026-03-03T17:45:00+05:45\"");
        park.SaveMoment("DO_LastSessionDate", park.Today() - 24h);
        park.Begin();
        EXPECT_EQ(park.Says("StarterPack"), "4d 23h") << "it goes on at its button";
        // The session number makes the difference: the saves are the same in both rounds.
        EXPECT_EQ(park.Greeting(), session == 1 ? "" : "com.vantrell.splashvale.daily_offer");
        park.ui.GetWindow<DailyOfferPopup>().CloseByButton();
        park.Pass(1);
        // Resuming must not greet again in the same park.
        park.game->GameResumedAgain.Raise(); // the player looked at a message
        EXPECT_EQ(park.Greeting(), "");
    }
}

// The count of ads decides when a pack comes. Reached thresholds are 3, 8, 13 and 18, five apart,
// and the packs go 0, 1, 2 and then stay at 2.
TEST(TicketsOffer, ComesAfterSomeAdsOnceADayAndGrowsUntilItIsBought) {
    OffersPark park;
    park.TicketsComeSoon();
    park.Prefs().SetString("starter_pack_timer", "Done");
    park.Begin();
    const auto popup = [&]() -> TicketsOfferPopup& { // it doesn't stay loaded
        return dynamic_cast<TicketsOfferPopup&>(park.ui._windowLoaderModule.GetWindow("TicketsOfferPopup"));
    };
    // Returns how many ads it took, or 0 if nine were not enough. The event is raised directly, so
    // no ad has to be played.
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
    // On a new day one ad suffices, because the count was left just below the next threshold.
    for (const Offer& offer : {Offer{3, "0", 3}, Offer{1, "1", 8}, Offer{1, "2", 13}, Offer{1, "2", 18}}) {
        EXPECT_EQ(watchAdsUntilOffer(), offer.ads);
        EXPECT_TRUE(popup().ProductID().ends_with(offer.pack)) << popup().ProductID();
        EXPECT_EQ(park.Prefs().GetInt("TO_AdsAmount"), offer.counted);
        popup().CloseByButton();
        park.Pass(3); // it leaves
        EXPECT_EQ(watchAdsUntilOffer(), 0) << "on the same day";
        // Nine ads were watched but the count rises by 4 and stops one short of the next offer: 3
        // becomes 7, and tomorrow's first ad makes it 8.
        EXPECT_EQ(park.Prefs().GetInt("TO_AdsAmount"), offer.counted + 4);
        park.process->clock.Shift(24h);
    }
    park.Deliver("com.vantrell.splashvale.tickets_offer_2");
    // Buying takes the count back to the first threshold and the pack to index 0, however far both
    // had grown.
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
    // The discount is worked out from prices, so they must have been fetched before the window is
    // opened.
    ASSERT_GE(park.Until(hasPrices), 0);
    // Opens the window to have its product and multiplier up to date, and closes it again for the
    // next call. It gives the button's text and the product's last part, so an id ending in
    // _medium yields "-56% medium".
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
    // The order matters: each purchase narrows the offer that was left by the one before.
    owned.GetUnit<NoAdsNonConsumable>().Activate();
    EXPECT_EQ(offered(), "-56% medium");
    owned.GetUnit<PermanentIncomeNonConsumable>().Activate();
    EXPECT_EQ(offered(), "-50% 2");
    park.Deliver(window.ProductID());
    // Buying the rest counts as owning the whole offer, and its button goes.
    EXPECT_TRUE(owned.GetUnit<UltimateOfferNonConsumable>().Activated());
    EXPECT_FALSE(park.IsThere("UltimateOffer"));
}

TEST(UltimateOffer, ShowsInTheFirstParkWhatIsLeftOncePartOfItIsBought) {
    OffersPark park;
    park.Begin();
    EXPECT_FALSE(park.IsThere("UltimateOffer"));
    // In the first park the button appears as soon as a part is owned, without a restart and
    // without a star.
    park.Get<MNonConsumables>().GetUnit<NoAdsNonConsumable>().Activate();
    EXPECT_TRUE(park.IsThere("UltimateOffer"));
    EXPECT_EQ(park.Says("UltimateOffer"), "-56%");
}

TEST(UltimateOffer, ComesASecondAfterAStarAndOnceARunOfTheApp) {
    struct Case {
        const char* about;
        int park, session;
        std::vector<int> before; // stars
        int comesWith;
    };
    constexpr int Needed = 14;
    for (const Case& c : {Case{"the first visit", 0, 1, {Needed - 1}, Needed},
                          Case{"the first star of a later park", 1, 2, {0, 1}, 2}}) {
        SCOPED_TRACE(c.about);
        // The session and the remote value go in with the constructor, before anything can read
        // them.
        OffersPark park(c.session, {{"use_travel_box", "false"}}); // its lesson would come first
        park.Get<GameStats>().SetLevelNumber(c.park);
        park.Prefs().SetString("starter_pack_timer", "Done");
        park.Prefs().SetInt("UltimateOfferController_IconShown", 1);
        auto& zones = park.level->Owner().Add<LevelProgression>();
        // The list ends at 14 - 2 = 12 stars, two below the number at which the window comes in
        // the first park.
        zones._levelStarsDatas = {{0}, {5}, {Needed - 2}};
        zones._buildingUnlockDatas.resize(1);
        // Set before Begin, so that the park opens with these zones.
        park.level->_levelProgression = zones;
        park.Begin();
        const auto& window = park.ui.GetWindow<UltimateOfferWindow>();
        const auto comes = [&] { return park.Until([&] { return window.IsOpened.Get(); }, park.Soon); };
        for (const int stars : c.before) {
            park.game->LevelStarsAmount.Set(stars);
            // A negative result means that the wait ran out. 13 stars are not enough in the first
            // park, nor are 0 and 1 in the later one.
            EXPECT_LT(comes(), 0) << stars;
            park.ui.CloseWindow<DailyRewardPopup>(); // which came with the sixth
        }
        park.game->LevelStarsAmount.Set(c.comesWith);
        // Taps on the park are locked from the star on, not just once the window opens, so nothing
        // can get in during the delay.
        EXPECT_FALSE(park.services.Get<UIClickableZone>().IsUnlocked());
        EXPECT_NEAR(comes(), UltimateOfferController::OpenWindowDelay, 0.1);
        park.ui.CloseWindow<UltimateOfferWindow>();
        EXPECT_TRUE(park.services.Get<UIClickableZone>().IsUnlocked());
        // A further star in the same run must not bring it back.
        park.game->LevelStarsAmount.Set(c.comesWith + 1);
        EXPECT_LT(comes(), 0) << "again";
    }
}

// What costs as much as another or more gives something that the other doesn't.
TEST(Offers, NoneIsWorseThanAnother) {
    TestPark park;
    const auto& catalogue = park.Get<ProductCatalogue>();
    const std::string begin = "com.vantrell.splashvale.";
    // Adds up the amounts by offer and by kind of reward, so that several rewards of a kind
    // compare as one sum.
    std::map<std::string, std::map<std::string, int>> offers;
    for (const char* name : {"starter_pack", "daily_offer", "daily_offer_tickets", "daily_offer_boosters",
                             "items_offer_rare", "items_offer_epic", "items_offer_legendary", "items_offer_mythical"})
        for (const auto& reward : catalogue.RewardsOf(begin + name)) {
            const auto* clothes = dynamic_cast<const OutfitReward*>(reward.get());
            const auto& pieces = park.Get<OutfitsConfig>();
            const auto rarity = [&] { return pieces.GetItem(clothes->_config.Set, clothes->_config.BodyPart).Rarity; };
            // Clothes are told apart by rarity, not by piece; other rewards by their preview text.
            // The rarity is looked up for clothes alone, as the pointer is null otherwise.
            const std::string what = clothes ? boost::describe::enum_to_string(rarity(), "") : reward->Preview();
            offers[name][what] += reward->_amount;
        }
    for (const auto& [offer, gives] : offers)
        for (const auto& [other, otherGives] : offers) {
            // Leaves out an offer that is cheaper than the other. Equal prices are compared in
            // both directions, so neither may be the worse one.
            if (offer == other ||
                std::stod(catalogue.Find(begin + offer)->price) < std::stod(catalogue.Find(begin + other)->price))
                continue;
            // One advantage is enough: a kind that the other lacks or a larger amount of it, say 3
            // against 2.
            EXPECT_TRUE(std::ranges::any_of(gives,
                                            [&](const auto& thing) {
                                                const auto same = otherGives.find(thing.first);
                                                return same == otherGives.end() || same->second < thing.second;
                                            }))
                << offer << " beside " << other;
        }
}

TEST(Offers, NoneOpensOnTopOfAWindowThatFillsTheScreen) {
    OffersPark park;
    park.Prefs().SetString("starter_pack_timer", "Done");
    park.Begin();
    // Starts from an empty queue, so that the event found below can only come from the window
    // opened here.
    ASSERT_GE(park.Until([&] { return !park.queue.HasCurrentEvent(); }, 5), 0);
    for (Window* window :
         std::initializer_list<Window*>{&park.ui.GetWindow<GlobalBuffPopup>(), &park.ui.GetWindow<UIOutfitsPopup>()}) {
        window->Open();
        EXPECT_TRUE(window->IsOpened.Get());
        EXPECT_TRUE(park.queue.HasCurrentEvent()) << "others wait";
        window->Close();
        // Closing must release the queue at once, or the offers would wait for good.
        EXPECT_FALSE(park.queue.HasCurrentEvent());
    }
}

TEST(Offers, NoneComesBeforeThePlayerHasReadWhatIsOpenNorLocksAnythingUntilThen) {
    OffersPark park(1);
    park.Begin();
    auto& other = park.ui.GetWindow<RateUsPopup>();
    // This popup is already open when the pack would come, and it takes no place in the queue
    // itself.
    other.Open();
    EXPECT_EQ(park.Greeting(), "");
    EXPECT_TRUE(other.IsOpened.Get());
    // The offer waits without an event of its own, so other things can still be queued meanwhile.
    EXPECT_FALSE(park.queue.HasCurrentEvent());
    other.Close();
    // It was put off, not dropped: it opens within Soon after the popup is closed.
    EXPECT_EQ(park.Greeting(), "com.vantrell.splashvale.starter_pack");
}

TEST(Offers, AllThatGreetsIsInThePark) {
    OffersPark park;
    // The setting is one text with commas between the names.
    std::istringstream names(
        park.Get<MRemoteConfig>().GetStringValue(RemoteKey<std::string>::Named("start_windows_queue")));
    std::set<std::string> there;
    // Gathers the greetings that the park holds by the names of their enumerators, which the
    // setting has to match letter by letter.
    for (const GameStartEvent* event : park.scene->Root().FindAllBelow<GameStartEvent>())
        there.insert(boost::describe::enum_to_string(event->EventType(), ""));
    // Names are cut at commas and not trimmed, so a space after a comma would make a name unknown.
    for (std::string name; std::getline(names, name, ',');) EXPECT_TRUE(there.contains(name)) << name;
}

} // namespace
