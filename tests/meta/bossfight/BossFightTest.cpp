#include "meta/bossfight/BossFight.h"

#include <gtest/gtest.h>

#include "analytics/MAnalytics.h"
#include "meta/balance/IdleRunningBalance.h"
#include "meta/bosses/BossFightConfig.h"
#include "meta/bossfight/BossFightBalance.h"
#include "meta/cards/MetaInventory.h"
#include "meta/running/Dashes.h"
#include "meta/running/IdleRunningProgress.h"
#include "support/EachWrite.h"
#include "support/Reports.h"
#include "support/TestPark.h"

namespace {

struct BossFightTest : testing::Test, TestPark {
    BossFight& fight = scene->container.Get<BossFight>();
    IdleRunningProgress& progress = Get<IdleRunningProgress>();
    GameStats& player = Get<GameStats>();
    const MetaConfig& cards = Get<MetaConfig>();

    double Strength(int core, int inner) { return BossFightBalance::GetBossStrength(cards, inner, core); }
    void ComeToTheBoss() {
        stats.Money.Set(1e9);
        while (!progress.IsLevelCompleted().Get()) ASSERT_TRUE(scene->container.Get<Dashes>().Buy());
        fight.Open();
    }
};

TEST_F(BossFightTest, BossesWantWhatTheRunHasPaidFor) {
    EXPECT_EQ(Strength(0, 0), 45);
    EXPECT_EQ(Strength(0, 1), 120);
    EXPECT_EQ(Strength(1, 0), 630);
    EXPECT_EQ(BossFightBalance::GetBossStrengthNew(cards, 3, 2), 2355);
    EXPECT_EQ(Strength(2, 3), 2350) << "as it is shown";
}

TEST_F(BossFightTest, WhoWasConvincedGreetsOtherwiseNextTime) {
    const auto& config = Get<BossFightConfig>();
    const int round = static_cast<int>(config._bosses.size());
    std::vector<std::string> greetings;
    for (const int met : {0, 1, 2, 3, 4}) greetings.push_back(config.GetLines(met * round + 1)._greeting);
    const auto& lines = config._bosses[1]._lines;
    ASSERT_EQ(lines.size(), 3u);
    EXPECT_EQ(greetings, (std::vector<std::string>{lines[0]._greeting, lines[1]._greeting, lines[2]._greeting,
                                                   lines[1]._greeting, lines[2]._greeting}))
        << "the first words are for strangers";
}

TEST_F(BossFightTest, CardsOfAKindHelpEachOther) {
    const MetaCard service(cards.Cards()[0], cards, {}), business(cards.Cards()[1], cards, {});
    struct Case {
        std::size_t service, business;
        float bonus;
    };
    for (const auto& [s, b, bonus] : std::vector<Case>{
             {4, 1, 1.18f}, {3, 2, 1.15f}, {5, 0, 1.2f}, {2, 2, 1}, {3, 3, 1.1f}, {0, 6, 1}, {1, 3, 1.1f}}) {
        std::vector<const MetaCard*> table(s, &service);
        table.insert(table.end(), b, &business);
        EXPECT_EQ(BossFightBalance::GetAdditionalCoefficient(table), bonus) << s << " and " << b;
    }
    const std::vector<const MetaCard*> four(4, &service);
    EXPECT_EQ(BossFightBalance::GetPlayerStrength(four), 4 * service.Power() * static_cast<double>(1.18f))
        << "a little less than 1.18 times their power";
}

TEST_F(BossFightTest, OneNewCardConvincesTheFirst) {
    MetaCard& card = *Get<MetaInventory>().AddItem(cards.Cards()[0]);
    EXPECT_FALSE(fight.Fight({&card})) << "who hasn't run there";
    ComeToTheBoss();
    TakeReports(Get<MAnalytics>());
    const EachWrite writes(profile);
    EXPECT_TRUE(fight.Fight({&card}));
    EXPECT_EQ(writes.Look([](const PrefsManager& killed) { EXPECT_TRUE(killed.HasKey("Boss_fight_owed_reward")); }), 1);
    EXPECT_EQ(TakeReports(Get<MAnalytics>()),
              (std::vector<std::string>{"boss_game 1 1 True", "dash_level_finished 1 4"}));
    EXPECT_EQ(progress.CurrentLevel().Get(), 1);
    EXPECT_EQ(player.BusinessBooks.Get(), 0);
    Open();
    Pass(0.1); // the next start pays what nobody has taken
    EXPECT_EQ(player.BusinessBooks.Get(), 1);
    fight.PayOwedReward();
    EXPECT_EQ(player.BusinessBooks.Get(), 1);

    player.InvestCoins.Set(250);
    ComeToTheBoss();
    for (const int levels : {2, 1}) {
        for (int i = 0; i < levels; ++i) Get<MetaInventory>().Upgrade(card);
        EXPECT_EQ(fight.Fight({&card}), card.Power() >= 120);
        fight.Open();
    }
    EXPECT_EQ(TakeReports(Get<MAnalytics>(), {"boss_game"}),
              (std::vector<std::string>{"boss_game 2 1 False", "boss_game 2 2 True"}));
}

TEST_F(BossFightTest, SandDollarsAreWorthTheRunThatWonThem) {
    for (int i = 0; i < 3; ++i) progress.IncreaseLevel();
    MetaCard& card = *Get<MetaInventory>().AddItem(cards.Cards()[0]);
    player.InvestCoins.Set(1e6);
    while (Get<MetaInventory>().Upgrade(card)) continue;
    player.InvestCoins.Set(0);
    ComeToTheBoss();
    ASSERT_TRUE(fight.Fight({&card}));
    Open();
    fight.PayOwedReward();
    EXPECT_NEAR(player.InvestCoins.Get(), IdleRunningBalance::GetBossReward(3, 0), 1e-9);
}

} // namespace
