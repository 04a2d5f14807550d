#include "rewards/boxes/LootBoxData.h"

#include <gtest/gtest.h>

#include "engine/frame/Random.h"
#include "engine/scene/Container.h"

namespace {

struct Named : Loot {
    explicit Named(std::string text) : name(std::move(text)) {}
    std::string name;
    SpecificLootData GetData(Container&) const override { return {.AnalyticsName = name}; }
    std::string Preview() const override { return name; }
};

std::vector<LootData> Loots(const std::vector<float>& weights) {
    std::vector<LootData> loots;
    for (const float weight : weights) loots.push_back({std::make_unique<Named>(std::to_string(loots.size())), weight});
    return loots;
}

struct LootBoxes : testing::Test {
    Random random;
    Container scene;
    LootBoxes() { scene.Bind(random); }

    template <class Box>
    std::string Open(const Box& box, std::deque<double> draws) {
        random.Script("LootBox", std::move(draws));
        std::string all;
        for (const SpecificLootData& thing : box.GetDefiniteLoot(scene)) all += thing.AnalyticsName;
        return all;
    }
};

TEST_F(LootBoxes, HoldWhatChanceSays) {
    LootBoxData box;
    box._lootData = Loots({1, 3});
    box._lootAmount = 4;
    EXPECT_EQ(Open(box, {0, 0.25, 0.2500001, 1}), "0011");
    EXPECT_EQ(LootBoxData::ChooseLootIndex(1, {0.5f, 0.9999999f}), 1u) << "rounding left a gap";
}

TEST_F(LootBoxes, TellTheirChancesInWholePercent) {
    LootBoxData box;
    box._lootData = Loots({1, 1, 1});
    EXPECT_EQ(box.ConvertToProbabilities(), (std::vector{33, 33, 33}));
    box._lootData = Loots({1, 3});
    EXPECT_EQ(box.ConvertToProbabilities(), (std::vector{25, 75}));
    box._lootData = Loots({1, 7});
    EXPECT_EQ(box.ConvertToProbabilities(), (std::vector{12, 88}));
}

TEST_F(LootBoxes, ChosenOnesHaveOneThingASlot) {
    DefiniteLootBoxData box;
    box.SlotLoots.push_back(Loots({1, 3}));
    box.SlotLoots.push_back(Loots({1}));
    box.SlotLoots.push_back(Loots({1, 3}));
    EXPECT_EQ(Open(box, {0.25, 0.5, 1}), "100") << "the very end is the first one's";
}

} // namespace
