#include <gmock/gmock.h>

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <boost/json/value_to.hpp>

#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "core/stats/LevelStats.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/content/Json.h"
#include "saves/PrefKeys.h"
#include "saves/Records.h"
#include "saves/SaveStore.h"
#include "support/PassingFolder.h"

namespace {

struct LevelUpgradesTest : testing::Test {
    PassingFolder profile;
    std::unique_ptr<Game> game;
    MLevelUpgrades* upgrades = nullptr;
    LevelStats* stats = nullptr;

    LevelUpgradesTest() { Start(); }
    void Start() {
        game.reset();
        game = std::make_unique<Game>(
            GameOptions{.profile = profile.path, .seed = 1, .clock = WallClock::Read("2026-03-05 14:07:09 +00:00")});
        game->Begin();
        while (!SensiblePlayer::FindPark(*game)) game->Step();
        upgrades = &SensiblePlayer::FindPark(*game)->container.Get<MLevelUpgrades>();
        stats = &game->process.container.Get<LevelStats>();
    }
    void BuyFirst() {
        stats->Money.Set(1e9);
        EXPECT_TRUE(upgrades->Buy(*Offered().front()));
    }
    const std::vector<BaseLevelUpgrade*>& Offered() const {
        return upgrades->LevelUpgradeSaveLoader().UncompletedUpgrades;
    }
};

TEST_F(LevelUpgradesTest, EachIsBoughtOnceAndKept) {
    const std::size_t all = Offered().size();
    const int visitors = stats->VisitorAmount.Get();
    EXPECT_FALSE(upgrades->LevelUpgradeSaveLoader().AnyBought());
    for (int i = 0; i < 8; ++i) BuyFirst(); // the slide's profit is among them twice
    for (int start = 0; start < 2; ++start) {
        EXPECT_EQ(Offered().size(), all - 8);
        EXPECT_EQ(stats->VisitorAmount.Get(), visitors + 4);
        EXPECT_EQ(stats->EmployeeAmount.Get(), 2);
        EXPECT_EQ(stats->Station(StationType::Slide).ProfitMultiplier.Get(), 4);
        EXPECT_FLOAT_EQ(stats->EmployeeSpeedMultiplier.Get(), 1.5f);
        Start();
    }
    upgrades->ClearSaves();
    game->Pause(); // saves nothing of the old park any more
    Start();
    EXPECT_EQ(Offered().size(), all);
}

TEST_F(LevelUpgradesTest, AreOfferedAgainWhenTheParkTheyChangedIsLost) {
    const std::size_t all = Offered().size();
    BuyFirst();
    game.reset();
    SaveStore(profile.path).Set(PrefKeys::SlowlyChangingData, "damaged");
    Start();
    EXPECT_EQ(Offered().size(), all);
}

TEST_F(LevelUpgradesTest, AreOfferedInTheOrderOfTheContentByWhichSavesKnowThem) {
    const auto& all = upgrades->LevelUpgradeSaveLoader().GetAllUpgrades()._levelUpgrades;
    EXPECT_TRUE(std::ranges::equal(Offered(), all, {}, {}, [](const auto& upgrade) { return upgrade.get(); }));
    const std::string third = all[2]->_costStr;
    game.reset();
    SaveStore(profile.path)
        .Set(PrefKeys::LevelUpgradeData, WriteRecord(ListWrapper<LevelUpgradeData>{{{true}, {true}, {false}, {true}}}));
    Start();
    EXPECT_EQ(Offered().size(), upgrades->LevelUpgradeSaveLoader().GetAllUpgrades()._levelUpgrades.size() - 3);
    EXPECT_EQ(Offered().front()->_costStr, third);
}

// "AddEmployeeUpgrade", "ChangeStationProfit Slide"
std::vector<std::string> UpgradesIn(Templates& templates, const std::string& list) {
    LevelUpgradesConfig config;
    templates.ReadInto(config, "config/upgrades/" + list);
    std::vector<std::string> upgrades;
    for (const auto& upgrade : config._levelUpgrades) {
        const auto* ofStation = dynamic_cast<const StationUpgrade*>(upgrade.get());
        upgrades.push_back(
            upgrade->Kind() +
            (ofStation ? std::string(" ") + boost::describe::enum_to_string(ofStation->StationType(), "?") : ""));
    }
    return upgrades;
}

TEST(LevelUpgradesConfig, OnlyGrowsAtItsEndOncePlayersHaveIt) {
    Process process{SPLASHVALE_SOURCE_ASSETS};
    const auto known = json::value_to<std::map<std::string, std::vector<std::string>>>(
        ParseContent(ReadFile(SPLASHVALE_SOURCE_TESTS "/economy/upgrades/KnownUpgrades.json")));
    for (const auto& [park, bought] : known) {
        const std::vector<std::string> offered = UpgradesIn(process.templates, park);
        ASSERT_GE(offered.size(), bought.size()) << park;
        for (std::size_t i = 0; i < bought.size(); ++i)
            ASSERT_EQ(offered[i], bought[i]) << park << ": saves know another upgrade by place " << i;
        const std::string withStreet = park + "Meta"; // the player may get Wharf Street in the middle of a park
        if (process.templates.Exists("config/upgrades/" + withStreet))
            EXPECT_EQ(UpgradesIn(process.templates, withStreet), offered) << withStreet;
    }
}

TEST_F(LevelUpgradesTest, EachSaysWhatItDoes) {
    for (const BaseLevelUpgrade* upgrade : Offered()) {
        const LevelUpgradeDescriptionConfig& description = upgrades->DescriptionOf(*upgrade);
        EXPECT_TRUE(game->process.texts.Has(description._topDescription)) << upgrade->Kind();
        EXPECT_TRUE(game->process.templates.Exists(upgrades->PictureOf(*upgrade))) << upgrade->Kind();
    }
    const BaseLevelUpgrade& slide = *Offered()[2];
    EXPECT_THAT(slide.TopDescription(upgrades->DescriptionOf(slide), game->process.texts),
                testing::AllOf(testing::HasSubstr("Water Slide"), testing::HasSubstr("x2")));
    ChangeStationProfit vast;
    vast._providedValue = 2e6f;
    EXPECT_THAT(vast.TopDescription(upgrades->DescriptionOf(vast), game->process.texts), testing::HasSubstr("x2M"));
    stats->Station(StationType::Slide).SkinIndex.Set(2);
    EXPECT_EQ(upgrades->PictureOf(slide), "models/slide/WholeRainbow"); // as it looks in the park
}

TEST(ChangeStationProfit, ShowsRoundValuesWhenLateParksRaiseIt) {
    const std::pair<float, float> shown[] = {{2.4f, 2},   {2.5f, 3},   {10.2f, 10}, {10.5f, 15},       {12, 15},
                                             {15.4f, 15}, {15.5f, 20}, {999, 1000}, {1000.7f, 1000.7f}};
    for (const auto& [value, expected] : shown) {
        ChangeStationProfit upgrade;
        upgrade._providedValue = value;
        upgrade.SetCustomFixCoefficient(1);
        EXPECT_FLOAT_EQ(upgrade.VisualProvidedValue(), expected) << value;
        EXPECT_FLOAT_EQ(upgrade.ProvidedValue(), value);
    }
}

TEST_F(LevelUpgradesTest, ANewSectionIsRememberedAndHasItsOwnText) {
    UnlockNewSection section;
    section._providedValue = 2;
    section.ApplyUpgrade(*stats);
    EXPECT_EQ(stats->UnlockedSections.Count(), 1u);
    EXPECT_EQ(section.TopDescription(upgrades->DescriptionOf(section), game->process.texts), "UpgradeSection_None_2");
}

} // namespace
