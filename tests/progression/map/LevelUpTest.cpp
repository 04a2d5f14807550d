/*
 * Takes a park with all its quests done to the next level and checks what is saved, paid, shown
 * and reported. DoAllQuests() makes the level-up possible, MapController::LevelUp() performs it,
 * and park.Run() or park.Start() brings up the next park. Kill() copies the profile folder in the
 * middle of all this and reads back what a restarted game would find. The main rule is that a save
 * holds either the old park or the new one, never a mixture.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "analytics/MAnalytics.h"
#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/widgets/Button.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "progression/map/MapController.h"
#include "progression/quests/MLevelQuest.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "support/PassingFolder.h"
#include "support/Reports.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/camera/CameraMover.h"
#include "view/camera/MCamera.h"

namespace {

struct Saved { // what a kill leaves
    int park = 0;
    std::string gems = "", stations = "", money = "", upgrades = "", quest = "";
    bool hasBegun = false;
    bool operator==(const Saved&) const = default;
};

struct LevelUpTest : testing::Test {
    GrownPark park{1, 0};
    PassingFolder folder;
    int kills = 0;

    template <class T>
    T& Get() {
        // Looks in the level that is current at the moment of the call. After a change of park it
        // has to be called again, as an earlier reference belongs to the old one.
        return park.CurrentLevel().In().container.Get<T>();
    }
    GameStats& Stats() { return park.game->process.container.Get<GameStats>(); }

    // Fills each quest up to its required amount, then claims the first one that pays money. The
    // quests that pay gems stay finished but unclaimed, so the level-up still owes their reward.
    void DoAllQuests() {
        for (const auto& quest : Get<MLevelQuest>().CurrentQuests()) {
            SerializedQuestData done = quest->Progress();
            done.GainedAmount = done.RequiredAmount;
            quest->Init(done);
        }
        for (const auto& quest : Get<MLevelQuest>().CurrentQuests()) // the player takes one, and is counted
            if (dynamic_cast<const MoneyReward*>(&quest->Reward())) return (void)Get<MLevelQuest>().Claim(*quest);
    }
    std::string GemQuest() { // whose reward is in gems
        for (const auto& quest : Get<MLevelQuest>().CurrentQuests())
            if (dynamic_cast<const GemsReward*>(&quest->Reward())) return quest->_prefsKey;
        // An empty key means that no quest pays gems; the caller has to check for it.
        return "";
    }
    // Reads from a copy of the files, so it sees only what has reached the disk and leaves the
    // running game alone. The counter gives each copy a folder of its own.
    Saved Kill(const std::string& quest) {
        const std::filesystem::path copy = folder.path / std::to_string(++kills);
        std::filesystem::copy(park.game->Profile(), copy, std::filesystem::copy_options::recursive);
        SaveStore store(copy, false);
        const PrefsManager prefs(store);
        return {.park = prefs.GetInt(PrefKeys::LevelNumber),
                .gems = prefs.GetString(PrefKeys::HardValue),
                .stations = prefs.GetString(PrefKeys::SlowlyChangingData),
                .money = prefs.GetString(PrefKeys::FastChangingData),
                .upgrades = prefs.GetString(PrefKeys::LevelUpgradeData),
                .quest = prefs.GetString(quest),
                .hasBegun = prefs.HasKey(PrefKeys::FirstSession)};
    }
};

TEST_F(LevelUpTest, KilledAtAnyMomentThePlayerIsInOneParkWhole) {
    DoAllQuests();
    const std::string quest = GemQuest();
    ASSERT_NE(quest, "");
    MapController& map = Get<MapController>();
    ASSERT_TRUE(map.CanLevelUp());
    // Adds up the gems of the unclaimed quests, to be compared with the balance in the new park.
    int owed = 0;
    for (const auto& it : Get<MLevelQuest>().CurrentQuests())
        if (dynamic_cast<const GemsReward*>(&it->Reward())) owed += static_cast<int>(it->Reward().Amount());
    const int gems = Stats().HardBalance().Get();

    std::vector<Saved> within;
    Subscriptions watching;
    // Runs inside the signals sent during LevelUp(), so each snapshot shows the disk in the middle
    // of the change.
    const auto kill = [&] { within.push_back(Kill(quest)); };
    watching.Add(Stats().HardBalanceTransaction.Subscribe([&](int) { kill(); }));
    watching.Add(map.FirstLevelUp.Subscribe(kill));
    watching.Add(Get<MGame>().LevelUpped.Subscribe(kill));
    const Saved before = Kill(quest);
    map.LevelUp();
    map.LevelUp(); // a hasty finger
    const Saved after = Kill(quest);
    watching.Clear();

    // Without enough snapshots the loop below would prove nothing.
    ASSERT_GT(within.size(), 3u);
    // Whatever is signalled on the way, the disk still holds the old park; the new one appears
    // there in a single move.
    for (const Saved& saved : within) EXPECT_EQ(saved, before);
    EXPECT_EQ(before.park, 0);
    // Stations, money, upgrades and the begun session must be empty in the new park. Gems and
    // quest are taken from the snapshot itself, because the reward mark below and the balance
    // further down check them.
    EXPECT_EQ(after, (Saved{.park = 1, .gems = after.gems, .quest = after.quest}));
    EXPECT_NE(after.quest.find("\"WasRewardGot\":true"), std::string::npos);
    park.Run(0.2); // the old park still runs behind the cover
    EXPECT_EQ(Kill(quest), after);

    park.Start();
    park.Run(1);
    EXPECT_EQ(Stats().LevelNumber(), 1);
    // The reward is paid once, although LevelUp() was called twice.
    EXPECT_EQ(Stats().HardBalance().Get(), gems + owed);
    EXPECT_EQ(park.game->process.container.Get<LevelStats>().Money.Get(), 0);
    EXPECT_EQ(park.CurrentLevel().ActiveBuildings(), 0);
}

TEST_F(LevelUpTest, TheNextParkOpensAndQuestsBeginAnew) {
    DoAllQuests();
    Get<MapController>().LevelUp();
    park.Run(3);
    EXPECT_EQ(Stats().LevelNumber(), 1);
    EXPECT_FALSE(Get<MapController>().CanLevelUp());
    EXPECT_EQ(Get<MLevelQuest>().GotRewardQuestAmount().Get(), 0);
    EXPECT_FALSE(Get<MLevelQuest>().AllQuestCompleted().Get());
}

TEST_F(LevelUpTest, ANewParkIsSeenOnceUntilTheFirstTouch) {
    DoAllQuests();
    park.Run(2);
    Get<QueuedEventsController>().AbandonAllEvents(); // lessons and greetings
    Get<MapController>().OnMapButtonClicked();
    park.Run(8); // the first medal
    const auto& map = Get<MUI>().GetWindow<LevelsMapScreen>();
    ASSERT_TRUE(map.IsOpened.Get());
    map.LevelUpButton().Click();
    ASSERT_EQ(Stats().LevelNumber(), 1);
    // While the new park is being shown, the player can't move the camera, so a disabled mover
    // tells that the showing goes on.
    const auto isSeen = [&] { return !Get<MCamera>().CameraMover().IsEnabled(); };
    park.Run(0.6);
    EXPECT_TRUE(isSeen());
    park.game->process.touches.Add({0, TouchPhase::Down, {10, 600}});
    park.Run(0.1);
    EXPECT_FALSE(isSeen());
    // Starting the same park again must not repeat the showing.
    park.Start();
    park.Run(1);
    EXPECT_FALSE(isSeen());
}

TEST(LevelUp, TheLastParkOfARoundEndsItsTime) {
    GrownPark park{1, 0, 4};
    auto& prefs = park.game->process.container.Get<PrefsManager>();
    // Written before Start(), so the park loads with 5400 s already spent in this round.
    prefs.SetFloat("MapTimeOnCycle", 5400);
    park.Start();
    Container& last = park.CurrentLevel().In().container;
    last.Get<MapController>().LevelUp();
    EXPECT_EQ(TakeReports(last.Get<MAnalytics>(), {"level_finished"}), std::vector<std::string>{"level_finished 4"});
    park.Run(3);
    const auto& saved = park.game->process.container.Get<PrefsManager>();
    EXPECT_EQ(saved.GetInt(PrefKeys::LevelNumber), 5);
    // The time of the round moves over to MapPlayerCycleTime, and MapTimeOnCycle begins again near
    // 0. The margin of 5 allows for the seconds that pass during the test.
    EXPECT_NEAR(saved.GetFloat("MapPlayerCycleTime"), 5400, 5);
    EXPECT_NEAR(saved.GetFloat("MapTimeOnCycle"), 0, 5);
}

} // namespace
