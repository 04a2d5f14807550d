#include <gtest/gtest.h>

#include "config/MRemoteConfig.h"
#include "economy/perks/GlobalBuffButton.h"
#include "economy/perks/GlobalBuffElement.h"
#include "economy/perks/GlobalBuffMediator.h"
#include "economy/perks/GlobalBuffPopup.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "monetisation/shop/GemShopBuyButton.h"
#include "park/screen/FootButton.h"
#include "park/screen/GameScreen.h"
#include "park/screen/ScreenButton.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"

namespace {

constexpr const char* DoubleIncomeKey = "pref_global_buff_key_DoubleIncomeBuffList";

struct Perks : testing::Test, TestPark {
    GlobalBuffMediator* perks = &scene->container.Get<GlobalBuffMediator>();
    GameStats& player = Get<GameStats>();
    const GlobalBuffStats& buffs = Get<GlobalBuffStats>();
    int offered = 0;

    GlobalBuffList& Perk(const std::string& kind) const {
        for (const auto& perk : perks->Lists())
            if (perk->Kind() == kind) return *perk;
        throw std::out_of_range(kind);
    }
    GlobalBuffList& pays = Perk("DoubleIncomeBuffList");
    void Offer(const std::string& switches) {
        const auto& remote = Get<MRemoteConfig>();
        (void)remote;
        (void)switches;
    }
};

TEST_F(Perks, ALevelCostsGemsAndActsAtOnce) {
    player.RegisterHardTransaction(14);
    EXPECT_EQ(pays.CurrentValueText(), "0%");
    EXPECT_TRUE(perks->Buy(pays));
    EXPECT_EQ(player.HardBalance().Get(), 9);
    EXPECT_FLOAT_EQ(buffs.DoubleIncomeProbabilityBuff.Get(), 0.02f);
    EXPECT_EQ(pays.CurrentValueText(), "2%");
    EXPECT_EQ(Prefs().GetString(DoubleIncomeKey), R"({"CurrentAchievedIndex":{"value":1}})");

    int missing = 0;
    perks->GemsMissing.Subscribe([&] { ++missing; });
    EXPECT_FALSE(perks->Buy(pays)) << "the next one costs 10";
    EXPECT_EQ(missing, 1);
    EXPECT_EQ(player.HardBalance().Get(), 9);
    EXPECT_EQ(pays.CurrentAchievedIndex().Get(), 1);
}

} // namespace
