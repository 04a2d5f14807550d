/*
 * Plays visits to the event park on a running game with real saves and checks what crosses between
 * the two parks. Money and level records belong to the park they were earned in, while boosts,
 * gems and the event's own state must come through the trip, a kill or the end of the event. The
 * usual path is to set values, travel with GoThere or GoHome, perhaps end the game with Kill, and
 * let time run with Pass or Until before looking. The clock can be moved by days, so the order of
 * shifting it and travelling decides which case is tested.
 */
#include <gmock/gmock.h>

#include "analytics/ads/MAdsData.h"
#include "analytics/links/DeeplinkWrapper.h"
#include "candyshop/SweetBay.h"
#include "candyshop/machine/visit/CandyMachineVisit.h"
#include "candyshop/prizes/CandyShopLeftPrizes.h"
#include "candyshop/progress/CandyShopProgress.h"
#include "candyshop/quests/CandyShopQuestZoom.h"
#include "candyshop/quests/CandyShopQuests.h"
#include "candyshop/window/CandyShopAnnouncePopups.h"
#include "config/GameConfig.h"
#include "core/scenes/MSceneLoader.h"
#include "core/stats/GameStats.h"
#include "economy/boost/IncomeBoostOffer.h"
#include "economy/boosters/MBoosters.h"
#include "economy/income/IncomeBoosts.h"
#include "economy/speed/MSpeed.h"
#include "engine/widgets/Rect.h"
#include "events/challenge/ChallengeAnnouncePopups.h"
#include "monetisation/gemoffers/AllProfitMultiplierReward.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/buildings/marks/BuildingUI.h"
#include "park/marks/MarkPlan.h"
#include "park/offline/OfflineIncomePopup.h"
#include "park/saving/LevelRecords.h"
#include "park/stations/BuildingInfo.h"
#include "saves/PrefKeys.h"
#include "saves/Records.h"
#include "start/loading/LoadingScreen.h"
#include "support/EachWrite.h"
#include "ui/base/MUI.h"

using enum AdditionalLevelKeyType;

namespace {
struct SweetBayVisitTest : testing::Test, SweetBay {
    // Restarts on the same profile and seed without letting time run afterwards, so a test can
    // step in while the game is still loading. The clock must be read first, because it belongs to
    // the process that reset() destroys. The reset comes before make_unique, or two games would
    // hold the same profile at once.
    void BeginAgain() {
        const WallClock clock{game->process.clock.Now(), {}};
        game.reset();
        game = std::make_unique<Game>(GameOptions{.profile = profile, .seed = seed, .clock = clock});
        game->Begin();
    }
    // Reads the stats of the park the player is in now, so the same call gives the bay's money
    // after GoThere and the own park's after GoHome.
    double Money() { return Stats().Money.Get(); }
    ChallengeEventState State() { return Get<MCandyShopEvent>().Timer().CurrentEventState().Get(); }
};
} // namespace

TEST_F(SweetBayVisitTest, NobodyIsThereWithoutMoneyForTheFirstSweet) {
    ASSERT_EQ(State(), ChallengeEventState::Active);
    Stats().Money.Set(777);
    GoThere();
    EXPECT_NEAR(Money(), 20.1, 1e-9);
    EXPECT_TRUE(Get<CandyShopProgress>().HasStarted());
    // 5 is too little for the first sweet, so the next arrival fills it up to 20.1 instead of
    // adding to it. The 50 set later is enough and stays as it is.
    Stats().Money.Set(5);
    GoHome();
    EXPECT_NEAR(Money(), 777, 1) << "the own park's money is its own";
    GoThere();
    EXPECT_NEAR(Money(), 20.1, 1e-9);
    Stats().Money.Set(50);
    GoHome();
    GoThere();
    EXPECT_NEAR(Money(), 50, 1e-9);
}

TEST_F(SweetBayVisitTest, OnHardAllCostsTwentyTimesAsMuch) {
    GoThere(Difficulty::Hard);
    // 20 for the sweet times 20 is 400. The extra 0.1 is not multiplied, so the sum is 400.1.
    EXPECT_NEAR(Money(), 400.1, 1e-9);
}

TEST_F(SweetBayVisitTest, WhoEndsTheGameThereGoesOnThere) {
    GoThere();
    Sweet(StationType::SweetBear).UpgradedLevelNumber.Set(3);
    Sweet(StationType::SweetBear).ProfitMultiplier.Set(5);
    // A tenth of a second is the whole time the game gets to save both values before it is killed.
    Pass(0.1);
    Kill();
    // FindPark can still be null while the park loads, and the lines below need its stations, so
    // both conditions are awaited.
    Until([this] { return IsThere() && FindPark(); }, 10);
    EXPECT_EQ(Sweet(StationType::SweetBear).UpgradedLevelNumber.Get(), 3);
    EXPECT_EQ(Sweet(StationType::SweetBear).ProfitMultiplier.Get(), 5) << "as it was saved";
    GoHome();
    Kill();
    Pass(3);
    EXPECT_FALSE(IsThere());
    GoThere();
    Kill(std::chrono::days(7)); // the event is over
    Pass(3);
    EXPECT_FALSE(IsThere());
    // The remembered park must be reset as well, not just passed over for this one start.
    EXPECT_EQ(Prefs().GetInt(PrefKeys::LastAdditionalKeyType), 0);
}

TEST_F(SweetBayVisitTest, WhoGoesOnThereIsNotOfferedTheBoostOfTheOwnPark) {
    const auto offered = [this] { return Get<MAdsData>().GetAdNumber("BaseOfferX2Income"); };
    // Three stations at level 5 are enough to bring up the offer in the own park, which is why the
    // count below is 1 and not 0.
    for (const StationType type : {StationType::Reception, StationType::Slide, StationType::Cannon})
        Stats().Station(type).UpgradedLevelNumber.Set(5);
    Pass(1);
    Kill();
    EXPECT_EQ(offered(), 1);
    GoThere();
    Kill();
    Until([this] { return IsThere() && FindPark(); }, 10);
    // Gives a second offer the time to appear. The count would then be 2.
    Pass(1);
    EXPECT_EQ(offered(), 1);
}

TEST_F(SweetBayVisitTest, ALinkOnTheWayBackThereLeavesNobodyBehindTheLoadingScreen) {
    GoThere();
    BeginAgain();
    Until([this] { return FindPark() != nullptr; });
    // The reload comes as soon as a park exists, in the middle of a start that leads back to the
    // bay, so two loads overlap.
    game->process.container.Get<MSceneLoader>().ReloadActivePark();
    Pass(5);
    EXPECT_EQ(game->process.container.Get<SceneList>().Kept().Root().FindBelow<LoadingScreen>(), nullptr);
}

TEST_F(SweetBayVisitTest, ALinkThatStartsTheGameIsFollowedThere) {
    GoThere();
    BeginAgain();
    // The link is opened before any time has passed, so it has to be kept until the bay is loaded.
    game->process.container.Get<DeeplinkWrapper>().OpenPage(DeeplinkPage::ChallengeEvent);
    Until([this] { return IsThere() && FindPark(); });
    Pass(2);
    EXPECT_TRUE(Get<MUI>().GetWindow<ChallengeActiveAnnouncePopup>().IsOpened.Get());
}

TEST_F(SweetBayVisitTest, NoQuestSellsASweetOfAClosedZone) {
    GoThere();
    int closed = 0;
    for (const CandyShopQuestBase* quest : Get<CandyShopQuests>().CurrentQuests()) {
        const StationSequence asked = quest->AskedStations(Get<GameConfig>()._eventConfig._stationSequence);
        const BuildingInfo& sweet = *FindPark()->LevelNow().Buildings.at(asked.front());
        // Counts just the quests for a single sweet whose zone is still closed. For those the zoom
        // must refuse and must not open the unlock popup.
        if (asked.size() > 1 || sweet.BigUnlocked.Get()) continue;
        ++closed;
        EXPECT_FALSE(Get<CandyShopQuestZoom>().ZoomToQuest(*quest));
        EXPECT_FALSE(sweet.BuildingComponent->UnlockUI->Popup->IsOpened.Get());
    }
    // Without this the test would pass even if the loop had skipped each quest.
    EXPECT_GT(closed, 0);
}

TEST_F(SweetBayVisitTest, NoMarkHangsUnderTheCountOnTheQuestsEdge) {
    GoThere();
    const Rect& count = *Get<MUI>().Owner().FindNamed("CandyQuest")->FindNamed("Count")->Find<Rect>();
    const Vec2 corner = Get<MUI>().GetUIPositionCentred(Vec3(count.Corners()[2], 0)); // the upper right one
    Get<MarkPlan>().PlaceAll();
    // Looks at the 10 by 10 square that ends in the corner. A part below 1 means the plan knows
    // that something covers it there.
    EXPECT_LT(Get<MarkPlan>().SeenPart(corner - 10.f, corner), 1);
}

// Twice as much from an ad, twice from an offer, and all at double speed: never less in the bay, nor more.
TEST_F(SweetBayVisitTest, BoostsGoAlong) {
    const Instant began = game->process.clock.Now();
    Get<IncomeBoostOffer>().IncrementOfferTime(300);
    Get<MBoosters>().GetBooster(BoosterType::TimeAccelerator).AddBoosters(1);
    Get<MBoosters>().GetBooster(BoosterType::TimeAccelerator).Activate();
    AllProfitMultiplierReward().ApplyImmediate(Get<RewardEvents>(), {});
    // The same checks run at home, in the bay and at home again. The offer's time has to follow
    // the clock through both trips: if 4 seconds have passed since the start, about 296 of the 300
    // are left.
    const auto expectAll = [&] {
        const auto& boosts = game->process.container.Get<IncomeBoosts>();
        EXPECT_EQ(boosts.AdBoost.Get(), 2);
        EXPECT_EQ(boosts.ShopBoost.Get(), 2);
        EXPECT_EQ(Get<MSpeed>().SpeedMultiplier().Get(), 2);
        const std::chrono::duration<double> passed = game->process.clock.Now() - began;
        EXPECT_NEAR(Get<IncomeBoostOffer>().TimeRemaining(), 300 - passed.count(), 2); // saved to the second
    };
    expectAll();
    GoThere();
    expectAll();
    GoHome();
    expectAll();
}

// However long the player was there, the own park doesn't pay for it.
TEST_F(SweetBayVisitTest, HomePaysForTheTimeInTheBay) {
    // Gives the own park an income worth paying out for the time away.
    for (const StationType type : {StationType::Reception, StationType::Slide})
        Stats().Station(type).UpgradedLevelNumber.Set(20);
    // Looks up to 50 times, a tenth of a second apart, so the popup has about five seconds to
    // come. It returns at the first sight of it, without waiting out the rest.
    const auto isOffered = [this] {
        for (int i = 0; i < 50; ++i, Pass(0.1))
            if (Get<MUI>().GetWindow<OfflineIncomePopup>().IsOpened.Get()) return true;
        return false;
    };
    GoThere();
    GoHome();
    EXPECT_FALSE(isOffered()) << "for a look";
    GoThere();
    // Moves the clock eight hours while the player is in the bay. This is the one difference from
    // the short look above, which brings no popup.
    game->process.clock.Shift(std::chrono::hours(8));
    Pass(1);
    GoHome();
    EXPECT_TRUE(isOffered());
}

// Whoever is killed on the way has what there was at home, and the money for the first sweet, once.
TEST_F(SweetBayVisitTest, NothingIsLostOnTheWay) {
    Stats().Money.Set(777);
    Pass(2);
    // Begins after the two seconds in which the 777 is saved, since each state looked at below
    // must already hold it.
    const EachWrite writes(profile);
    GoThere();
    Stats().Money.Set(5);
    Pass(2);
    GoHome();
    GoThere();
    const int looked = writes.Look([](const PrefsManager& killed) {
        // A record that is missing leaves the default, so a bay without saves counts as 0.
        const auto moneyOf = [&killed](AdditionalLevelKeyType park) {
            FastChangingLevelStatsJson record;
            const std::string saved = killed.GetString(FastChangingLevelStatsJson::Key(park));
            if (!saved.empty()) ReadRecord("money", saved, record);
            return record.Money;
        };
        EXPECT_NEAR(moneyOf(Main), 777, 1);
        CandyShopProgressSavedData progress;
        const std::string saved = killed.GetString("CandyShopMainProgress");
        if (!saved.empty()) ReadRecord("progress", saved, progress);
        // Start and money have to reach the saves in one write. If the start came first, a kill in
        // between would leave a begun event without money; if the money came first, it would be
        // there without a start.
        if (progress.HasStarted)
            EXPECT_THAT(moneyOf(Event), testing::AnyOf(testing::DoubleNear(20.1, 1e-9), 5));
        else
            EXPECT_EQ(moneyOf(Event), 0);
    });
    // Makes sure that enough writes were looked at for the checks above to mean something.
    EXPECT_GT(looked, 10);
}

// The week of the next event has begun: nothing of the old one is left.
TEST_F(SweetBayVisitTest, TheNextEventBeginsAnew) {
    GoThere();
    Sweet(StationType::SweetBear).UpgradedLevelNumber.Set(3);
    const std::string before = Get<CandyShopProgress>().EventStartDate();
    Kill(std::chrono::days(28));
    Pass(3);
    EXPECT_FALSE(IsThere());
    // 28 days later the event is active again, so the state alone can't tell the new one from the
    // old. The start date below does.
    EXPECT_EQ(State(), ChallengeEventState::Active);
    EXPECT_EQ(Get<CandyShopDifficulty>().CurrentDifficulty(), Difficulty::None);
    EXPECT_FALSE(HasLevelSaves(Prefs(), Event));
    EXPECT_EQ(Prefs().GetInt(PrefKeys::LastAdditionalKeyType), 0);
    GoThere();
    EXPECT_NE(Get<CandyShopProgress>().EventStartDate(), before);
    EXPECT_NEAR(Money(), 20.1, 1e-9);
}

// An event that ends while the player is there ends at home.
TEST_F(SweetBayVisitTest, TheEventWaitsForWhoIsThere) {
    GoThere();
    // The time runs out during the visit: the state stays Active with 0 remaining, and going home
    // is what ends it.
    game->process.clock.Shift(std::chrono::days(7));
    Pass(2);
    EXPECT_EQ(State(), ChallengeEventState::Active);
    EXPECT_EQ(Get<MCandyShopEvent>().Timer().RemainingTime().Get(), 0);
    GoHome();
    EXPECT_NE(State(), ChallengeEventState::Active);
    EXPECT_EQ(Get<CandyShopDifficulty>().CurrentDifficulty(), Difficulty::None);
    // The bay's progress and both of its level records have to go, or the next event would start
    // from them.
    for (const char* key : {"CandyShopMainProgress", "SlowlyChangingDataKey_Event", "FastChangingDataKey_Event"})
        EXPECT_FALSE(Prefs().HasKey(key)) << key;
    game->Pause(); // the next greetings tell it
    game->Resume();
    Until([this] { return Get<MUI>().GetWindow<CandyShopEndAnnouncePopup>().IsOpened.Get(); }, 10);
}

// Closed before a quest was paid and the machine's prizes were taken, opened after the event.
TEST_F(SweetBayVisitTest, WhatWasWonAndNotTakenComesHomeOnce) {
    GoThere();
    auto& machine = Get<CandyMachineVisit>();
    machine.Enter(MachineStep::Game);
    machine.Grab({CandyItemType::Gem, CandyItemType::Money, CandyItemType::Gem, CandyItemType::Gem});
    Sweet(StationType::SweetBear).UpgradedLevelNumber.Set(1); // paid at once
    // Taken after the first quest was paid, so that its gems don't count in the differences below.
    const int gems = Get<GameStats>().HardBalance().Get();
    Sweet(StationType::SourWorm).UpgradedLevelNumber.Set(1); // waits until that was told
    Kill(std::chrono::days(7));
    Kill(); // before it was told
    Until([this] { return Get<MUI>().GetWindow<CandyShopEndAnnouncePopup>().IsOpened.Get(); }, 10);
    // The machine's gems and the pay of the waiting quest together. Both had to outlast two
    // restarts in the saves.
    EXPECT_EQ(Get<GameStats>().HardBalance().Get() - gems, 5);
    EXPECT_EQ(Get<CandyShopLeftPrizes>().Last().All().size(), 1u) << "the bay's money is gone with it";
    // One more start after the telling must not pay the same prizes again.
    Kill();
    Pass(3);
    EXPECT_EQ(Get<GameStats>().HardBalance().Get() - gems, 5);
}

TEST_F(SweetBayVisitTest, AllSweetsAtTheTopCompleteTheEvent) {
    GoThere(Difficulty::Hard);
    const auto& sweets = Get<GameConfig>()._eventConfig._stationSequence;
    ASSERT_EQ(sweets.size(), 12u);
    for (const StationType type : sweets) {
        // Asked before each sweet is raised, so the event may complete with the twelfth and no
        // sooner.
        EXPECT_FALSE(Get<CandyShopProgress>().EventCompletedReactive().Get());
        Sweet(type).UpgradedLevelNumber.Set(1000);
    }
    EXPECT_TRUE(Get<CandyShopProgress>().EventCompletedReactive().Get());
    // Place 1 is hard and place 0 normal. Completing one must leave the other open.
    EXPECT_TRUE(Get<CandyShopDifficulty>().DifficultyData().at(1)._completed);
    EXPECT_FALSE(Get<CandyShopDifficulty>().DifficultyData().at(0)._completed);
}
