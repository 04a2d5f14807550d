/*
 * Prepares a park in which offers can be watched at a fixed time of day, with shortcuts to their
 * buttons, windows and purchases. The constructor sets the clock, the session and the saved flags;
 * a test may then change the saves, and Begin opens the screens that read them. Afterwards Deliver
 * acts as the shop, Greeting waits for an offer that opens by itself, and LookAtLoot clears away
 * what a purchase brought.
 */
#pragma once
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "monetisation/offers/OfferWindow.h"
#include "monetisation/offers/tickets/TicketsOffer.h"
#include "monetisation/purchases/MIAPManager.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "park/screen/GameScreen.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "rewards/boxes/opening/OutfitsLootScreen.h"
#include "saves/time/SavedTimes.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/screen/ScreenButton.h"

// A park on a day at noon, with its main screen.
struct OffersPark : TestPark {
    Container& services = scene->container;
    MUI& ui = services.Get<MUI>();
    ShopWindow& shop = ui.GetWindow<ShopWindow>();
    QueuedEventsController& queue = services.Get<QueuedEventsController>();

    explicit OffersPark(int session = 2, const Remotes& remotes = {}) : TestPark(remotes) {
        using namespace std::chrono_literals;
        // Noon leaves half a day on both sides, and the offset of 5:45 makes stored local times
        // differ from UTC.
        process->clock.StartAt(std::chrono::sys_days{2026y / 3 / 5} + 12h, 5h + 45min);
        Get<GameStats>().SetSessionNumber(session);
        Prefs().DeleteKey("starter_pack_timer");
        // Marks the lessons about outfits as done, so that they don't get into the queue before
        // the offers.
        Prefs().SetInt("pref_upgrade_outfit_tutorial", 1);
        Prefs().SetInt("Pref_Outfit_Tutorial_Ended", 1);
    }
    // Call it once, after the saves are prepared. Without boxes the starter pack doesn't begin, so
    // a test can switch them on later.
    void Begin(bool hasBoxes = true) {
        if (hasBoxes) shop.SetChestsState(true, true);
        ui.GetWindow<GameScreen>().Open();
        Open();
        Pass(0.2);
    }
    Instant Today() const { return process->clock.Now(); }
    void SaveMoment(const char* key, Instant moment) { SaveTime(Prefs(), process->clock, key, moment); }
    void Deliver(const std::string& product) {
        // Static, so the numbers go on across parks of the same run and no delivery repeats a
        // transaction.
        static int transactions = 0;
        Get<MIAPManager>().ProcessPurchase({.id = product, .transactionId = std::to_string(++transactions)});
        Pass(0.1);
    }
    static constexpr double Soon = 3; // seconds until what comes by itself is there
    // Shortens the ladder of ads: offers come at small counts and then five ads apart. Call it
    // before Begin.
    void TicketsComeSoon() const {
        auto& offer = *scene->Root().FindBelow<TicketsOffer>();
        offer._repeatingOfferRewards = 5;
        offer._adsLevels = {0, 1, 2};
    }
    ScreenButton& Button(const char* name) const { return ui.GetWindow<GameScreen>().Button(name); }
    // Looks at the button's own flag, so a parent that is hidden doesn't matter.
    bool IsThere(const char* button) const { return Button(button).Owner().IsActiveItself(); }
    std::string Says(const char* button) const { return Button(button)._status->Text(); }
    // An empty result is a valid answer: nothing opened within Soon.
    std::string Greeting() { // the offer that opens by itself
        std::string greets;
        Until(
            [&] {
                // Looks through both the open windows and those that the loader holds, as an offer
                // may be in either list.
                for (const auto& windows : {ui.GetOpenedWindows(), ui._windowLoaderModule.AllLoadedWindows()})
                    for (const Window* window : windows)
                        if (const auto* offer = dynamic_cast<const OfferWindow*>(window);
                            offer && window->IsOpened.Get())
                            greets = offer->ProductID();
                return !greets.empty();
            },
            Soon);
        return greets;
    }
    void LookAtLoot() { // a hasty finger, until the boxes and clothes are gone
        auto& boxes = ui.GetWindow<LootBoxScreen>();
        auto& clothes = ui.GetWindow<OutfitsLootScreen>();
        // Clicks blindly at each step, since it isn't known which of the two screens comes next.
        // With nothing open it ends at once.
        ASSERT_GE(Until([&] {
                      boxes._button->Click();
                      boxes._collectButton->Click();
                      clothes._clickable->Click();
                      return !boxes.IsOpened.Get() && !clothes.IsOpened.Get();
                  }),
                  0);
    }
};
