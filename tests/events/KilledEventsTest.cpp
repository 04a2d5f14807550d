/*
 * Plays through two timed events and cuts the game off at awkward moments, to see that rewards,
 * purchases and announcements are neither lost nor given twice. Days pass by shifting the clock,
 * and a restart begins again from what was saved. ExpectEither gets a label, the saved keys that
 * belong together and the action that changes them. For announcements IsTold plays on, closing
 * other windows, until the wanted one is open.
 */
#include <set>

#include "app/player/SensiblePlayer.h"
#include "app/player/WindowGuide.h"
#include "core/scenes/MSceneLoader.h"
#include "core/stats/GameStats.h"
#include "engine/widgets/Button.h"
#include "events/challenge/ChallengeAnnouncePopups.h"
#include "events/challenge/MChallengeEvent.h"
#include "events/icecream/HEAnnouncePopups.h"
#include "events/icecream/MHybridEvent.h"
#include "monetisation/gemoffers/AllProfitMultiplierReward.h"
#include "monetisation/purchases/Purchases.h"
#include "platform/store/LocalStorePage.h"
#include "saves/PrefsManager.h"
#include "settings/SettingsPopup.h"
#include "start/greetings/GameStartEventController.h"
#include "support/PaidOrGivenPark.h"
#include "ui/base/MUI.h"

namespace {

constexpr const char* IceCream = "Ice_cream_progress";
constexpr const char* GoldenCone = "com.vantrell.splashvale.ice_cream_golden_cone";
constexpr const char* Bulk = "com.vantrell.splashvale.ice_cream_bulk"; // 60
constexpr int BulkAmount = 60;

// A Thursday in the week before the challenge; the ice-cream days follow that.
struct KilledEventsTest : testing::Test, PaidOrGivenPark {
    MHybridEvent& Days() { return Get<MHybridEvent>(); }
    const HybridEventProgress& Progress() { return Days().Progress(); }
    int Gems() { return Get<GameStats>().HardBalance().Get(); }
    // The clock jumps while the game is paused, so it meets the new day on resuming. The run after
    // that gives events time to begin or end.
    void ComeBackAfter(int days) {
        park.game->Pause();
        park.game->process.clock.Shift(std::chrono::days(days));
        park.game->Resume();
        park.Run(1.1);
    }
    void Buy(const std::string& product) {
        Get<Purchases>().Buy(product, {});
        park.Run(0.1);
        // The store page is looked for in the newest scene. ASSERT leaves only this helper, and
        // the calling test goes on.
        auto* page = park.game->process.scenes.All().back()->Root().FindBelow<LocalStorePage>();
        ASSERT_TRUE(page);
        page->_buyButton->Click();
        park.Run(0.2);
    }
    // The store has the money, and the game ends before it hears of that.
    void PayAndDie(const std::string& product) {
        // The store no longer answers, so the purchase stays open until a later Restart.
        park.game->process.services.Set("store", "silent");
        Buy(product);
    }
    void Restart() {
        park.Start();
        park.Run(1.1);
    }
    // Does and closes whatever comes before it.
    template <class Popup>
    bool IsTold() {
        const WindowGuide player(*SensiblePlayer::FindPark(*park.game));
        // Gives up after 100 looks half a second apart, 50 seconds in all. It looks before leaving
        // a window, so the wanted one is still open when this returns true.
        for (int i = 0; i < 100; ++i) {
            park.Run(0.5);
            if (Get<MUI>().GetWindow<Popup>().IsOpened.Get()) return true;
            player.Leave();
            player.GoWhereTheLightIs();
        }
        return false;
    }
    // However often the game is killed, or the park thrown away, before the player has read of it.
    template <class Popup>
    void ExpectOwedUntilRead() {
        Restart();
        EXPECT_TRUE(IsTold<Popup>()) << "killed before its turn";
        Restart();
        EXPECT_TRUE(IsTold<Popup>()) << "killed while it was read";
        Get<GameStartEventController>().LockShow(); // as a link and another language do
        Get<MSceneLoader>().ReloadActivePark();
        park.Run(5);
        // Stops here if the window is not open, since closing it is what settles the debt. After
        // that a restart must not bring it back.
        ASSERT_TRUE(IsTold<Popup>()) << "in another park";
        Get<MUI>().GetWindow<Popup>().CloseByButton();
        park.Run(1);
        Restart();
        EXPECT_FALSE(IsTold<Popup>());
    }
    void ServeAll() {
        Days().Progress().IncreaseSavedAmount(Days().Config().Capacity());
        while (Days().Convert())
            ;
    }
};

TEST_F(KilledEventsTest, TheChallengePaysOnceOrCanStillBeTaken) {
    ComeBackAfter(7);
    auto& event = Get<MChallengeEvent>();
    ASSERT_EQ(event.Timer().CurrentEventState().Get(), ChallengeEventState::Active);
    const Object& icon = park.CurrentLevel().Owner();
    for (const auto& quest : event.CurrentQuests()) {
        // The quest is done by giving it back its own progress with the full amount, instead of by
        // playing.
        SerializedQuestData done = quest->Progress();
        done.GainedAmount = quest->RequiredAmount();
        quest->Init(done);
        ExpectEither(quest->_prefsKey, {quest->_prefsKey, KeyOf(quest->Reward())},
                     [&] { EXPECT_TRUE(event.Claim(*quest, &icon)); });
    }
    ExpectEither("chest", {"challenge_progress_key", BoxesEver}, [&] { EXPECT_TRUE(event.ClaimChest()); });

    // Taken after all claims: neither the end nor a restart may add gems or boxes to it.
    const auto had = Saved(park.game->Profile(), {PrefKeys::HardValue, BoxesEver});
    ExpectEither("end", {"challenge_event_savings_key_since_2_30", "challenge_progress_key", "Quests_Key_"},
                 [this] { ComeBackAfter(3); }); // else the next one would go on with what is left of this one
    Restart();
    EXPECT_NE(Get<MChallengeEvent>().Timer().CurrentEventState().Get(), ChallengeEventState::Active);
    EXPECT_EQ(Saved(park.game->Profile(), {PrefKeys::HardValue, BoxesEver}), had);
}

TEST_F(KilledEventsTest, IceCreamIsThereOrWhatItBecame) {
    ComeBackAfter(14);
    ASSERT_TRUE(Days().IsActive());
    const Object& icon = park.CurrentLevel().Owner();
    Get<GameStats>().RegisterHardTransaction(100);
    ExpectEither("gems", {IceCream, PrefKeys::HardValue}, [&] { EXPECT_TRUE(Days().Exchange().SwapGems(&icon)); });
    ExpectEither("ad", {IceCream, "HEI_Attempts"}, [&] { Days().Exchange().GiveForAd(&icon); });
    ExpectEither("store", {IceCream, "IAP_TakenPurchases"}, [&] { Buy(Bulk); });
    ExpectEither("cone", {IceCream}, [&] { EXPECT_TRUE(Days().Convert()); });
    ServeAll();
    const HybridEventConfig& config = Days().Config();
    std::set<std::string> seen;
    // Goes up to the first step that has to be bought with money.
    for (int step = 0; !config.Step(step).IsIAP(); ++step) {
        const std::string key = KeyOf(*config.Step(step)._rewards.front());
        const auto claim = [&] { EXPECT_TRUE(Days().Claim({&icon})); };
        // A kind of reward is checked the first time it turns up. Later ones are still claimed, or
        // the steps after them could not be reached.
        seen.insert(key).second ? ExpectEither("step " + std::to_string(step), {IceCream, key}, claim) : claim();
    }
    Days().Progress().IncreaseSavedAmount(1000);
    for (const int treat : Days().SoftShop().Placements()) {
        const auto& placement = config._softShop[static_cast<std::size_t>(treat)];
        // Lists only what this treat touches: a free one takes no ice cream, and one without a
        // limit keeps no count. A multiplier of all profit is saved under a key of its own.
        std::vector<std::string> keys{dynamic_cast<const AllProfitMultiplierReward*>(placement.Reward.get())
                                          ? "SOC_SavedOffers"
                                          : KeyOf(*placement.Reward)};
        if (placement.Price > 0) keys.emplace_back(IceCream);
        if (placement.LimitedAmount) keys.emplace_back("Ice_crem_soft_shop_saves");
        ExpectEither("treat " + std::to_string(treat), keys, [&] { EXPECT_TRUE(Days().SoftShop().Buy(treat, &icon)); });
    }
    ExpectEither("golden cone", {IceCream, "IAP_TakenPurchases", PrefKeys::HardValue, BoxesEver},
                 [&] { Buy(GoldenCone); });
    ExpectEither("end", {"ice_cream_hybrid_event_saving_key_since_2_30", IceCream, "Ice_crem_soft_shop_saves"},
                 [this] { ComeBackAfter(4); });
}

TEST_F(KilledEventsTest, AnEndIsOwedUntilItWasRead) {
    ComeBackAfter(7);
    const auto& quest = Get<MChallengeEvent>().CurrentQuests().front();
    SerializedQuestData done = quest->Progress();
    done.GainedAmount = quest->RequiredAmount();
    quest->Init(done);
    // The quest is done but not claimed, so the end has exactly one reward left to hand over.
    ComeBackAfter(3);
    ExpectOwedUntilRead<ChallengeEndAnnouncePopup>();
    EXPECT_EQ(Get<MChallengeEvent>().LastResult().done, 1);
    EXPECT_EQ(Get<MChallengeEvent>().LastResult().left.All().size(), 1u);

    // This makes day 14, when the ice-cream days are on. Four days later they end with the served
    // steps unclaimed.
    ComeBackAfter(4);
    ASSERT_TRUE(Days().IsActive());
    ServeAll();
    ComeBackAfter(4);
    ExpectOwedUntilRead<HEEndAnnouncePopup>();
    EXPECT_GT(Days().LastResult().left.All().size(), 3u);
}

TEST_F(KilledEventsTest, ABeginningIsOwedUntilItsWindowHasOpened) {
    const auto travel = [this] {
        Get<GameStartEventController>().LockShow();
        Get<MSceneLoader>().ReloadActivePark();
        park.Run(5);
    };
    // An open window keeps the announcement waiting, so the challenge begins without the player
    // being told.
    Get<MUI>().ShowWindow<SettingsPopup>();
    ComeBackAfter(7);
    ASSERT_EQ(Get<MChallengeEvent>().Timer().CurrentEventState().Get(), ChallengeEventState::Active);
    ASSERT_FALSE(Get<MUI>().GetWindow<ChallengeActiveAnnouncePopup>().IsOpened.Get());
    travel();
    // Here opening the window is enough, while an end stays owed until its window is closed.
    EXPECT_TRUE(IsTold<ChallengeActiveAnnouncePopup>());
    travel();
    EXPECT_FALSE(IsTold<ChallengeActiveAnnouncePopup>());
}

TEST_F(KilledEventsTest, WhatWasPaidComesWithTheNextStart) {
    ComeBackAfter(14);
    ServeAll();
    // Claims until Claim gives false, which leaves the step that has to be bought.
    while (Days().Claim())
        ;
    const int last = Days().Config().MaxEventLevel() - 1, saved = Progress().SavedAmount().Get(), gems = Gems();
    PayAndDie(Bulk);
    PayAndDie(GoldenCone);
    // The second start must not pay again: the 60 of the bulk and the 150 gems of the cone come
    // once.
    for (int start = 0; start < 2; ++start) {
        Restart();
        EXPECT_EQ(Progress().SavedAmount().Get(), saved + BulkAmount);
        EXPECT_EQ(Progress().LastCompletedStepIndex().Get(), last);
        EXPECT_EQ(Gems(), gems + 150);
    }
    PayAndDie(Bulk);
    PayAndDie(GoldenCone);
    park.game->process.clock.Shift(std::chrono::days(4)); // they end while nobody plays
    for (int start = 0; start < 2; ++start) {
        Restart();
        EXPECT_FALSE(Days().IsActive());
        // The cone pays another 150 gems though the days are over; the bulk has nowhere to go yet.
        EXPECT_EQ(Gems(), gems + 300);
    }
    // 14 + 4 + 24 makes day 42, four weeks after the first ice-cream days. The waiting bulk
    // arrives in the new ones, while the late cone must not count as a step there, so the index is
    // still -1.
    ComeBackAfter(24);
    ASSERT_TRUE(Days().IsActive());
    EXPECT_EQ(Progress().SavedAmount().Get(), BulkAmount);
    EXPECT_EQ(Progress().LastCompletedStepIndex().Get(), -1);
}

} // namespace
