/*
 * Plays the screen that greets a new star level and pays for it. OpenWithZones builds the park,
 * opens it and subscribes the controller; a change of StarsLevel then brings the screen, and
 * taking the reward closes it. How far the player was paid is kept in the prefs under
 * RewardedStarsLevel. The tests compare this key with the money and the boxes, so that a reward is
 * neither lost nor paid twice after a restart.
 */
#include <gtest/gtest.h>

#include "core/stats/AdditionalLevelKey.h"
#include "core/stats/GameStats.h"
#include "core/texts/DoubleConverter.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/world/models/Model.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/saving/LevelRecords.h"
#include "progression/stars/ZoneRewards.h"
#include "progression/zones/NewStarLevelEventController.h"
#include "progression/zones/Paleness.h"
#include "progression/zones/StarSight.h"
#include "rewards/boxes/LootBoxInventory.h"
#include "saves/Records.h"
#include "support/EachWrite.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

namespace {

struct NewStarLevelTest : testing::Test, TestPark {
    ZoneUnlockedScreen& screen = scene->container.Get<MUI>().GetWindow<ZoneUnlockedScreen>();
    NewStarLevelEventController& controller = scene->container.Get<NewStarLevelEventController>();

    // Zone i needs i stars, and one bar serves all the zones. Its level decides how many stars the
    // park starts with: 25 gives two.
    void OpenWithZones(int count, int barLevel = 1) {
        LevelProgression& progression = level->Owner().AddChild("Progression").Add<LevelProgression>();
        level->_levelProgression = progression;
        BuildingInfo& bar = Build({.type = StationType::Bar, .level = barLevel});
        for (int i = 0; i < count; ++i) {
            auto& zone = progression._buildingUnlockDatas.emplace_back();
            zone.MaxLevel = 25 + i;
            zone.Icon.name = "bar/Juice";
            zone.ZoneName = "Beach";
            zone.LevelProgressionBuildingInfos = {bar.Owner().Add<LevelProgressionBuildingInfo>()};
            progression._levelStarsDatas.push_back({i});
        }
        Open();
        const auto& queue = scene->container.Get<QueuedEventsController>();
        Until([&] { return Now() > 0.1 && !queue.HasCurrentEvent(); }); // the player was greeted
        // Subscribing also offers rewards that are still outstanding, so it waits until the
        // greeting has left the queue.
        controller.Subscribe();
    }
    bool IsShown() const { return screen.IsOpened.Get(); }

    // Takes the screens in turn. For level 1 the label reads "2" while the key still holds 0,
    // since a reward is booked when it is taken and not when the screen opens. Until gives the
    // seconds it waited, or a negative number if the time ran out.
    void TakeEach(int first, int last) {
        for (int level = first; level <= last; ++level) {
            ASSERT_GE(Until([&] { return IsShown() && screen._closeButton->IsUsable(); }, 10), 0) << level;
            EXPECT_EQ(screen._levelLabel->Text(), std::to_string(level + 1));
            EXPECT_EQ(Prefs().GetInt("RewardedStarsLevel"), level - 1);
            screen._closeButton->Click();
            screen._closeButton->Click(); // a hasty finger
            ASSERT_GE(Until([&] { return !IsShown(); }, 3), 0);
        }
        controller.Subscribe(); // as the next start does
        Pass(5);
        EXPECT_FALSE(IsShown());
    }
};

TEST_F(NewStarLevelTest, WhoPaysByTicketCanNoLongerDecline) {
    Get<GameStats>().AddTickets(1, false);
    OpenWithZones(2);
    stats.StarsLevel.Set(1);
    ASSERT_GE(Until([&] { return IsShown() && screen._offerButton->Button().IsUsable(); }, 10), 0);
    const double before = stats.Money.Get();
    screen._offerButton->Button().Click();
    bool couldDecline = false;
    Until(
        [&] {
            // The button is looked at again and again until the screen closes, so that a short
            // moment in which it could be used is caught as well.
            couldDecline |= screen._closeButton->IsUsable();
            return !IsShown();
        },
        10);
    EXPECT_FALSE(couldDecline);
    EXPECT_EQ(Get<GameStats>().TicketsBalance().Get(), 0);
    Pass(5);
    EXPECT_GT(stats.Money.Get(), before);
}

TEST_F(NewStarLevelTest, EachIsShownInTurnAndPaysOnce) {
    OpenWithZones(5);
    stats.Money.Set(0);
    // The jump from 2 to 4 leaves out a value, yet level 3 gets its own screen. Level 1 pays
    // money, and levels 2, 3 and 4 give the three boxes.
    for (const int level : {1, 2, 4}) stats.StarsLevel.Set(level); // several buildings can get their star at once
    const double reward = scene->container.Get<ZoneRewards>().Money(1);
    TakeEach(1, 4);
    EXPECT_NEAR(stats.Money.Get(), reward, reward / 10); // guests may pay meanwhile
    EXPECT_EQ(scene->container.Get<LootBoxInventory>().LootBoxAmount(), 3) << "one for each after the first";
}

TEST_F(NewStarLevelTest, AnAdGivesASecondBoxInOneWriteWithTheFirst) {
    OpenWithZones(3);
    // Marks level 1 as paid, so that the screen for level 2 comes next, which gives a box instead
    // of money.
    Prefs().SetInt(PrefKeys::RewardedStarsLevel, 1);
    stats.StarsLevel.Set(2);
    ASSERT_GE(Until([&] { return IsShown() && screen._offerButton->Button().IsUsable(); }, 10), 0);
    const EachWrite writes(profile);
    screen._offerButton->SetFree(true);
    screen._offerButton->Button().Click();
    const LootBoxInventory& boxes = scene->container.Get<LootBoxInventory>();
    EXPECT_EQ(boxes.LootBoxAmount(), 2);
    // The mark has to move to 2 in the very write that brings the boxes. If the two were split, a
    // kill in between would lose the boxes or give them again.
    writes.Look([](const PrefsManager& saved) {
        const bool hasBoxes = saved.HasKey("Pref_Loot_Box_Inventory_new_since_2_24");
        EXPECT_EQ(saved.GetInt(PrefKeys::RewardedStarsLevel), hasBoxes ? 2 : 1);
    });
}

TEST_F(NewStarLevelTest, WhoIsGoneAMomentAfterTakingTheRewardHasItOnce) {
    OpenWithZones(3, 0);
    const double reward = scene->container.Get<ZoneRewards>().Money(1);
    stats.Money.Set(0);
    stats.StarsLevel.Set(1);
    ASSERT_GE(Until([&] { return IsShown() && screen._closeButton->IsUsable(); }, 10), 0);
    EXPECT_EQ(screen._levelLabel->Text(), "2");
    EXPECT_EQ(screen._rewardLabel->Text(), DoubleConverter::ToPrettyString(reward));
    EXPECT_EQ(screen._rewardButtonText->Text(), DoubleConverter::ToPrettyString(3 * reward));
    screen._closeButton->Click();
    // No time passes between the click and the restart, so the money and the mark have to be saved
    // by the click itself.
    StartAfterKill();
    FastChangingLevelStatsJson saved;
    LoadRecord(Prefs(), FastChangingLevelStatsJson::Key(AdditionalLevelKeyType::Main), saved);
    EXPECT_EQ(saved.Money, reward);
    EXPECT_EQ(Prefs().GetInt(PrefKeys::RewardedStarsLevel), 1);
}

TEST_F(NewStarLevelTest, ANewZoneIsPaleUntilItOpensBeforeThePlayersEyes) {
    OpenWithZones(2);
    Object& ground = level->Owner().AddChild("Beach");
    const Model& sand = ground.Add<Model>();
    Object& sign = ground.AddChild("Sign");
    sign.AddChild("Number").Add<Paleness>()._models = ground;
    level->LevelProgression()->_buildingUnlockDatas[1].LevelProgressionBuildingInfos.front()->_lockedByProgressionView =
        sign;
    stats.StarsLevel.Set(1);
    // Hiding the sign must not clear the sand: it stays half muted until the screen has closed,
    // and becomes clear about 1.1 seconds later.
    sign.SetActive(false);
    ASSERT_GE(Until([&] { return IsShown() && screen._closeButton->IsUsable(); }, 10), 0);
    EXPECT_EQ(sand.finish.muted, 0.5f);
    screen._closeButton->Click();
    ASSERT_GE(Until([&] { return !IsShown(); }, 3), 0);
    EXPECT_EQ(sand.finish.muted, 0.5f);
    EXPECT_NEAR(Until([&] { return sand.finish.muted == 0; }, 5), 1.1, 0.2);
}

TEST_F(NewStarLevelTest, SightsComeWithTheirStarsAndStay) {
    std::vector<Object*> sights;
    const auto add = [&](int number, int stars) {
        Object& sight = *sights.emplace_back(&level->Owner().AddChild("Sight"));
        sight.SetActive(false);
        StarSight& it = sight.Add<StarSight>();
        it._number = number;
        it._stars = stars;
    };
    // Two stars show the sights with numbers 2 and 3. The third star adds number 4 and the sight
    // that asks for three stars, which makes four.
    for (const int number : {2, 3, 4}) add(number, 0);
    add(0, 3);
    const auto areSeen = [&] { return std::ranges::count_if(sights, &Object::IsActive); };
    OpenWithZones(4, 25); // two stars, and star level 3
    EXPECT_EQ(areSeen(), 2);
    game->LevelStarsAmount.Set(3);
    EXPECT_EQ(areSeen(), 4);
    stats.StarsLevel.Set(0);
    EXPECT_EQ(areSeen(), 4);
}

TEST_F(NewStarLevelTest, TheScreenIsFreeAMomentAfterwards) {
    OpenWithZones(2);
    level->LevelProgression()->_levelStarsDatas.push_back({9}); // without a zone
    const auto& queue = scene->container.Get<QueuedEventsController>();
    // Level 1 opens a zone and holds the queue for about a second; level 2 has no zone and frees
    // it after half of that.
    for (const auto& [starLevel, seconds] : {std::pair{1, 1.0}, {2, 0.5}}) {
        stats.StarsLevel.Set(starLevel);
        ASSERT_GE(Until([&] { return IsShown() && screen._closeButton->IsUsable(); }, 10), 0);
        screen._closeButton->Click();
        ASSERT_GE(Until([&] { return !IsShown(); }, 3), 0);
        EXPECT_NEAR(Until([&] { return !queue.HasCurrentEvent(); }, 5), seconds, 0.1);
    }
}

TEST_F(NewStarLevelTest, RewardLeftBehindIsOfferedAtTheNextStart) {
    // The key has to be there before the start. Without it the star level that the park already
    // has counts as paid, as the next test shows, where the key is 2 right after opening.
    Prefs().SetInt("RewardedStarsLevel", 0);
    OpenWithZones(3, 25); // two stars
    TakeEach(1, 2);
}

TEST_F(NewStarLevelTest, TheEventsParkCountsItsOwnRewards) {
    OpenWithZones(3, 25);
    const int rewarded = Prefs().GetInt(PrefKeys::RewardedStarsLevel);
    EXPECT_EQ(rewarded, 2);
    Get<AdditionalLevelKey>().KeyType = AdditionalLevelKeyType::Event;
    stats.StarsLevel.Set(0);
    // A second controller, made after the switch to the event's key type, starts at star level 0.
    // It must leave the main park's mark at 2.
    NewStarLevelEventController ofTheEvent;
    scene->container.Inject(ofTheEvent);
    ofTheEvent.Subscribe();
    EXPECT_EQ(Prefs().GetInt(PrefKeys::RewardedStarsLevel), rewarded) << "the main park would pay again";
}

} // namespace
