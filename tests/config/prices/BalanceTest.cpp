/*
 * Checks the numbers the economy rests on, first as computed prices and incomes, then as rules for
 * the park data itself. A price test writes remote values, starts the game with them, builds a
 * balance from the loaded configs and asks it by station, level and park. The later tests share
 * the fixture but read the park configs directly, and walk through each park so that a new one is
 * held to the same rules.
 */
#include "config/prices/BalanceConfig.h"

#include "candyshop/difficulty/DifficultySavedData.h"
#include "config/GameConfig.h"
#include "core/texts/DoubleConverter.h"
#include "economy/upgrades/LevelUpgrade.h"
#include "progression/quests/MLevelQuest.h"
#include "progression/quests/kinds/BuildingQuests.h"
#include "progression/quests/kinds/PeopleQuests.h"
#include "progression/quests/kinds/SpendingQuests.h"
#include "saves/Records.h"
#include "support/LogLines.h"
#include "support/SavedGame.h"

#include <fstream>

namespace {

struct BalanceTest : testing::Test {
    SavedGame game;

    // Built from objects of the running game, so it stands after game and is destroyed before it.
    std::unique_ptr<IBalanceConfig> balance;

    // The remote values must be in the file before Start reads them; the temporary stream closes
    // at the end of its line. The old balance goes first because it was built on the previous
    // start. For the event the difficulty comes from the saves, so a test has to store it before
    // calling this.
    void StartWith(const std::string& remoteJson, bool useMeta = false, bool isEvent = false) {
        std::ofstream(game.profile / "remote.json") << remoteJson;
        balance.reset();
        game.Start();
        const GameConfig& config = game.Get<GameConfig>();
        if (isEvent)
            balance = std::make_unique<EventBalanceConfig>(config.EventPrices, config._baseSettings,
                                                           GetPriceMultiplier(GetDifficultyExternally(game.Prefs())));
        else
            balance = std::make_unique<BalanceConfig>(config.Prices, game.Get<MRemoteConfig>(), game.Get<GameStats>(),
                                                      useMeta);
    }
    const IBuildingBalanceConfig& Of(StationType type) { return balance->GetValueConfig(type); }
    // The station is its place in the park, counted from 0, and level 0 is the price of unlocking
    // it. The park is passed in here and not taken from the player's progress.
    double Price(int station, int level, int park = 0) {
        return Of(StationType::Bar).PriceValueConfig().GetUpgradePrice(station, level, park);
    }
    double Income(int station, int level) {
        return Of(StationType::Bar).IncomeValueConfig().GetRawProfit(station, level);
    }
};

// Switches off what changes prices from park to park, so the bare tables and curves can be
// checked.
constexpr const char* AllOff =
    R"({ "use_level_coefficients": false, "use_new_balance": false, "use_late_balance_fix": false })";

TEST_F(BalanceTest, StationsOfTheFirstPark) {
    StartWith(AllOff);
    // Stations 2 and 3 share their factors and differ in scale, 1,600 and 125,000. The unlock is 6
    // times the scale (9,600 and 750,000), level 6 is 8 times (12,800 and 1,000,000) and level 10
    // is 16 times.
    EXPECT_EQ(Price(2, 0), 9'600);
    EXPECT_EQ(Price(2, 6), 12'800);
    EXPECT_EQ(Price(2, 10), 25'600);
    // Incomes work the same way with scales of their own: 11 times 1,024 is 11,264, and 11 times
    // 64,000 is 704,000.
    EXPECT_EQ(Income(2, 6), 11'264);
    EXPECT_EQ(Income(2, 10), 15'360);
    EXPECT_EQ(Price(3, 0), 750'000);
    EXPECT_EQ(Price(3, 6), 1'000'000);
    EXPECT_EQ(Price(3, 10), 2'000'000);
    EXPECT_EQ(Income(3, 6), 704'000);
    EXPECT_EQ(Income(3, 10), 960'000);
    // The tolerance is narrow on purpose: an exact 3,888 would be 0.0002 away and fail.
    EXPECT_NEAR(Price(2, 1), 3'887.9998, 0.0001); // the first levels are a tenth easier, in single precision

    // the curves take over from the tables, and from each other
    const double station = 40 * 40;
    // Neighbouring levels are checked so that a change-over which moves by one level shows. Level
    // 11 costs 19 times 1,600, which is 30,400.
    EXPECT_EQ(Price(2, 11), 19 * station);
    EXPECT_EQ(Price(2, 37), 2'133 * station);
    EXPECT_EQ(Price(2, 38), 2'551 * station);
    EXPECT_EQ(Income(2, 49), 321 * 32 * 32);
    EXPECT_EQ(Income(2, 50), 349 * 32 * 32);
}

TEST_F(BalanceTest, TheFirstTwoStationsAreFreeToUnlockAndHaveTablesOfTheirOwn) {
    StartWith(AllOff);
    const IPriceConfig& reception = Of(StationType::Reception).PriceValueConfig();
    EXPECT_EQ(reception.GetUpgradePrice(0, 0, 0), 0);
    // Bounds the sum of the first two upgrades and leaves open how it is split between them.
    EXPECT_LE(reception.GetUpgradePrice(0, 1, 0) + reception.GetUpgradePrice(0, 2, 0), 9);
    // The same factors 16 and 19 as for station 2 at these levels, but with a scale of 1.
    EXPECT_EQ(Price(1, 10), 16);
    EXPECT_EQ(Price(1, 11), 19);
    EXPECT_EQ(Income(1, 3), 18);
}

TEST_F(BalanceTest, MetaModeRaisesUpgradesButNotUnlocks) {
    StartWith(AllOff, true);
    // 5 percent on top of 12,800 is 13,440. Level 0 is the unlock and stays at 9,600.
    EXPECT_DOUBLE_EQ(Price(2, 6), 13'440);
    EXPECT_EQ(Price(2, 0), 9'600);
}

TEST_F(BalanceTest, WithTheNewBalancePricesGrowWithEachCycle) {
    StartWith(R"({ "use_level_coefficients": false, "use_new_balance": true, "new_balance_modifiers": "1.5;2" })");
    // There are five parks to a cycle, so park 4 is still in the first one and pays the plain
    // price. Park 7 is in the second and pays 1.5 times as much. Park 17 is in the fourth, beyond
    // the two listed modifiers, and pays 2.5 times as much.
    EXPECT_EQ(Price(2, 0, 4), 9'600);
    EXPECT_EQ(Price(2, 0, 7), 14'400);
    EXPECT_EQ(Price(2, 0, 17), 24'000);
}

TEST_F(BalanceTest, LaterParksAreDearer) {
    StartWith(R"({ "use_level_coefficients": true, "level_balance_curve_coefficients": { "A": 1, "B": 1, "C": 1 } })");
    EXPECT_NEAR(Price(2, 0, 1), 10'242.46, 0.005);
    // The multiplier takes the park from the player's stats, unlike Price, which gets it as an
    // argument. Both must agree: 9,600 times 1.0669227 is 10,242.46.
    game.Get<GameStats>().SetLevelNumber(1);
    EXPECT_NEAR(balance->LevelUpgradeMultiplier().GetUpgradeMultiplier(), 1.0669227, 1e-7);
}

TEST_F(BalanceTest, TheLateFixCountsTwoParksAsOne) {
    StartWith(R"({ "use_level_coefficients": true, "use_new_balance": false, "use_late_balance_fix": true,
                   "late_balance_fix_data": "{\"Level\":3}" })");
    // From park 2 on the parks go in pairs: 2 and 3 cost the same, 4 and 5 cost the same, and each
    // step to a new pair is dearer.
    EXPECT_LT(Price(2, 0, 1), Price(2, 0, 2));
    EXPECT_EQ(Price(2, 0, 2), Price(2, 0, 3));
    EXPECT_EQ(Price(2, 0, 4), Price(2, 0, 5));
    EXPECT_LT(Price(2, 0, 3), Price(2, 0, 4));
}

TEST_F(BalanceTest, RemoteTextsThatAreNoneLeavePricesAsTheyAre) {
    // Has to exist before the start, since that is when the damaged texts are read and logged.
    const LogLines log;
    StartWith(R"({ "use_level_coefficients": true, "level_balance_curve_coefficients": "{", "use_new_balance": true,
                   "new_balance_modifiers": "1.5;x" })");
    // One bad entry drops the whole list. Were the good 1.5 still used, park 7 would cost 14,400.
    EXPECT_EQ(Price(2, 0, 7), 9'600);
    EXPECT_TRUE(log.Has("level_balance_curve_coefficients"));
    EXPECT_TRUE(log.Has("1.5;x"));
    StartWith(R"({ "use_level_coefficients": false, "use_new_balance": true, "new_balance_modifiers": "1.5" })");
    // With a single modifier the later cycles stay at it: 1.5 times 9,600 even in the fourth.
    EXPECT_EQ(Price(2, 0, 17), 14'400);
}

TEST_F(BalanceTest, TheEventParkIsSteeperAndHardIsTwentyTimesNormal) {
    // Looks up the balance when it is called, so it may be written before StartWith has built one.
    const auto first = [&](int level) {
        return Of(StationType::SweetBear).PriceValueConfig().GetUpgradePrice(0, level, 0);
    };
    StartWith(AllOff, false, true);
    EXPECT_EQ(Price(1, 0), 16'000);
    EXPECT_EQ(first(56), 3'740);
    EXPECT_NEAR(first(57), 4'170.47, 0.005);
    // A station that isn't unlocked yet earns nothing.
    EXPECT_EQ(Income(0, 0), 0);

    // Stored before the second start, because StartWith reads the difficulty from the saves to
    // find the multiplier. 16,000 times 20 gives the 320,000 below.
    game.Prefs().SetString("CandyShopDifficulty", R"({"DifficultyData":[],"CurrentDifficulty":1})");
    StartWith(AllOff, false, true);
    EXPECT_EQ(Price(1, 0), 320'000);
    EXPECT_EQ(balance->LevelUpgradeMultiplier().GetUpgradeMultiplier(), 20);
}

struct GameConfigTest : BalanceTest {};

TEST_F(GameConfigTest, TheParksComeRoundAgain) {
    GameConfig& config = game.Get<GameConfig>();
    ASSERT_EQ(config.UniqueLevelAmount(), 5);
    // 7 modulo 5 is 2. Comparing addresses shows that it is the same config and not a copy.
    EXPECT_EQ(&config.GetLevelConfig(7), &config.LevelConfigs[2]);
    EXPECT_EQ(config.LevelConfigs[2].name, "GalacticWaters");
    EXPECT_TRUE(config.IsLastUniqueLevel(9));
    // The second round, up to level 9, still gives no star; level 10 gives the first. The count
    // stops at 18, however far the player gets.
    const std::pair<int, int> stars[] = {{9, 0}, {10, 1}, {1000, 18}, {5000, 18}};
    for (const auto& [level, count] : stars) EXPECT_EQ(config.GetStarsForLevel(level), count);
}

TEST_F(GameConfigTest, EveryParkKeepsTheRulesThatItsPaceRestsOn) {
    for (const LevelConfig& park : game.Get<GameConfig>().LevelConfigs) {
        SCOPED_TRACE(park.name);
        const auto& sequence = park._stationSequence;
        ASSERT_GE(sequence.size(), 6u);
        EXPECT_EQ(sequence[0], StationType::Reception);
        EXPECT_EQ(sequence[1], StationType::Slide);
        // A set drops duplicates, so equal sizes mean that no station is listed twice.
        EXPECT_EQ(std::set(sequence.begin(), sequence.end()).size(), sequence.size());
        EXPECT_GE(park._buildingMaxLvl, 25);
        // Starts with the reception because the chains must leave it out. Together with it they
        // have to reach exactly the park's stations: one too few could never be visited, one too
        // many would lead to a building that isn't there.
        std::set<StationType> reached = {StationType::Reception};
        for (const LevelChain& way : park.LevelChains) {
            EXPECT_EQ(std::count(way.Chain.begin(), way.Chain.end(), StationType::Slide), 1);
            EXPECT_EQ(std::count(way.Chain.begin(), way.Chain.end(), StationType::Reception), 0);
            reached.insert(way.Chain.begin(), way.Chain.end());
        }
        EXPECT_EQ(reached, std::set(sequence.begin(), sequence.end()));
        for (const StationType station : sequence) {
            const BuildingStatsConfig* stats = park.GetBuildingUpgradesConfig(station);
            // The config may be null, so the pointer is tested before the duration.
            EXPECT_TRUE(stats && stats->_processingDuration > 0);
        }
        EXPECT_TRUE(game.process->templates.Exists(park._levelUpgradesConfig));
    }
}

// Whoever never goes to Wharf Street has no power, and can do every quest all the same.
TEST_F(GameConfigTest, NoQuestAsksForMoreThanCanBeBoughtWithoutPower) {
    for (const LevelConfig& park : game.Get<GameConfig>().LevelConfigs) {
        LevelUpgradesConfig upgrades;
        const std::string& withIdeas = park._levelUpgradesConfigMeta;
        // Reads the list with ideas where the park has one and the plain list otherwise, then
        // takes out whatever needs power. What remains is the most a player without power can buy.
        game.process->templates.ReadInto(upgrades, withIdeas.empty() ? park._levelUpgradesConfig : withIdeas);
        std::erase_if(upgrades._levelUpgrades, [](const auto& upgrade) { return upgrade->PowerShare() > 0; });
        float guests = 0;
        for (const auto& upgrade : upgrades._levelUpgrades)
            if (const auto* more = dynamic_cast<const AddCustomerUpgrade*>(upgrade.get()))
                guests += more->_providedValue;

        QuestList quests;
        game.process->templates.ReadInto(quests, park._levelQuestConfig);
        for (std::size_t i = 0; i < quests.size(); ++i) {
            SCOPED_TRACE(park.name + ", quest " + std::to_string(i + 1));
            const double asked = quests[i]->RequiredAmount();
            if (dynamic_cast<const BuyLevelUpgradeQuest*>(quests[i].get()))
                EXPECT_LE(asked, static_cast<double>(upgrades._levelUpgrades.size()));
            // The checks below are about guests; quests of other kinds end here.
            if (!dynamic_cast<const AddVisitorQuest*>(quests[i].get())) continue;
            EXPECT_LE(asked, static_cast<double>(guests));
            if (quests[i]->StartsWhenVisible())
                EXPECT_LT(i, MLevelQuest::ShownAtOnce) << "guests that came before it was shown don't count";
        }
    }
}

// Not "Air Tube to level 40", "45" and "50" in one list of three.
TEST_F(GameConfigTest, QuestsOfAKindStandApart) {
    for (const LevelConfig& park : game.Get<GameConfig>().LevelConfigs) {
        QuestList quests;
        game.process->templates.ReadInto(quests, park._levelQuestConfig);
        // Remembers for each kind of quest the place where it was last seen.
        std::map<std::string, std::size_t> places;
        for (std::size_t i = 0; i < quests.size(); ++i) {
            std::string kind = quests[i]->AnalyticsName();
            // Adds the station's name, so that the same task at two different stations counts as
            // two kinds.
            if (const auto* ofStation = dynamic_cast<const StationQuest*>(quests[i].get()))
                kind += boost::describe::enum_to_string(ofStation->_stationType, "");
            const auto [before, isFirst] = places.try_emplace(kind, i);
            if (isFirst) continue;
            // Stores the new place and measures from the old one in a single step. With three
            // shown at once, places 4 and 6 are only 2 apart and would fail, 4 and 7 would pass.
            EXPECT_GE(i - std::exchange(before->second, i), MLevelQuest::ShownAtOnce)
                << park.name << ", quest " << i + 1 << ": " << kind;
        }
    }
}

TEST_F(GameConfigTest, UpgradesGrowWithThePark) {
    for (const LevelConfig& park : game.Get<GameConfig>().LevelConfigs)
        for (const std::string& list :
             {std::string(park._levelUpgradesConfig), std::string(park._levelUpgradesConfigMeta)}) {
            // A park without ideas has no second list.
            if (list.empty()) continue;
            SCOPED_TRACE(list);
            LevelUpgradesConfig upgrades;
            game.process->templates.ReadInto(upgrades, list);
            ASSERT_FALSE(upgrades._levelUpgrades.empty());
            EXPECT_EQ(upgrades._levelUpgrades.front()->Kind(), "AddCustomerUpgrade") << "an empty park earns nothing";
            double lastCost = 0;
            std::set<std::string> speeds; // they are set: a smaller one, bought last, would slow people down
            for (const auto& upgrade : upgrades._levelUpgrades) {
                SCOPED_TRACE(upgrade->Kind() + " for " + upgrade->_costStr);
                const double cost = DoubleConverter::StringToDouble(upgrade->_costStr);
                // Strictly dearer than the one before. As the last cost starts at 0, the first
                // upgrade can't be free either.
                EXPECT_GT(cost, std::exchange(lastCost, cost));
                // The cast to a reference throws if an upgrade carries no such value, so a new
                // kind without one fails here.
                const float value = dynamic_cast<const FloatUpgrade&>(*upgrade)._providedValue;
                // insert reports false for a kind that was already there, so a park may set each
                // speed once.
                if (upgrade->Kind().starts_with("Accelerate")) EXPECT_TRUE(speeds.insert(upgrade->Kind()).second);
                if (upgrade->Kind() == "ChangeStationProfit")
                    EXPECT_EQ(value, std::round(value)) << "it is shown rounded";
                if (const auto* ofStation = dynamic_cast<const StationUpgrade*>(upgrade.get()))
                    EXPECT_TRUE(std::ranges::count(park._stationSequence, ofStation->_stationType) == 1);
            }
        }
}

} // namespace
