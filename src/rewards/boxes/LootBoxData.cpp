/*
 * Draws the contents of loot boxes by weight and checks their settings. An ordinary box makes
 * _lootAmount independent draws from one list, through ConvertToProbabilityRange and
 * ChooseLootIndex; a definite box makes one draw for each slot, through Choose. Both need lists
 * with a positive total weight, which is what CheckSettings asks for.
 */
#include "rewards/boxes/LootBoxData.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/content/ContentCheck.h"
#include "engine/frame/Random.h"
#include "engine/scene/Container.h"

static constexpr auto Chance = "LootBox";

static float Total(const std::vector<LootData>& loots) {
    return std::accumulate(loots.begin(), loots.end(), 0.f,
                           [](float sum, const LootData& loot) { return sum + loot._weight; });
}

std::vector<float> LootBoxData::ConvertToProbabilityRange() const {
    const float total = Total(_lootData);
    std::vector<float> range;
    float sum = 0;
    for (const LootData& loot : _lootData) range.push_back((sum += loot._weight) / total);
    return range;
}

// Picks the first running share that reaches randomValue: weights 1, 1 and 2 give the range 0.25,
// 0.5, 1, so 0.6 picks index 2. A value above the last share still picks the last loot. The list
// must not be empty, or size() - 1 would wrap.
std::size_t LootBoxData::ChooseLootIndex(float randomValue, const std::vector<float>& probabilities) {
    const auto chosen = std::ranges::find_if(probabilities, [&](float share) { return share >= randomValue; });
    return std::min(static_cast<std::size_t>(chosen - probabilities.begin()), probabilities.size() - 1);
}

// Each share is rounded on its own, so the sum may miss 100: three equal weights give 33, 33 and
// 33.
std::vector<int> LootBoxData::ConvertToProbabilities() const {
    const float total = Total(_lootData);
    std::vector<int> percents;
    for (const LootData& loot : _lootData)
        percents.push_back(static_cast<int>(std::nearbyint(loot._weight * 100 / total)));
    return percents;
}

std::vector<SpecificLootData> LootBoxData::GetDefiniteLoot(Container& scene) const {
    const std::vector<float> range = ConvertToProbabilityRange();
    std::vector<SpecificLootData> all;
    for (int i = 0; i < _lootAmount; ++i) {
        const std::size_t chosen = ChooseLootIndex(scene.Get<Random>().Range(Chance, 0, 1), range);
        all.push_back(_lootData[chosen]._loot->GetData(scene));
    }
    return all;
}

// Subtracts weights until left falls below zero: with weights 1 and 3, a left of 2.5 becomes 1.5,
// then -1.5, which picks the second. If nothing brings it below zero, as when left is the whole
// total, the first loot is taken.
static const Loot& Choose(const std::vector<LootData>& slot, float left) {
    for (const LootData& loot : slot)
        if ((left -= loot._weight) < 0) return *loot._loot;
    return *slot.front()._loot;
}

std::vector<SpecificLootData> DefiniteLootBoxData::GetDefiniteLoot(Container& scene) const {
    std::vector<SpecificLootData> all;
    for (const std::vector<LootData>& slot : SlotLoots)
        all.push_back(Choose(slot, scene.Get<Random>().Range(Chance, 0, Total(slot))).GetData(scene));
    return all;
}

static void Check(const std::vector<LootData>& loots) {
    if (std::ranges::any_of(loots, [](const LootData& loot) { return !loot._loot || loot._weight < 0; }))
        throw ContentError("", "each thing needs a _loot and a _weight of at least 0");
    // An empty list ends here too, since its total is 0.
    if (Total(loots) <= 0) throw ContentError("", "nothing in it has a _weight");
}

void LootBoxData::CheckSettings(const ContentCheck&) const {
    Check(_lootData);
    if (_lootAmount < 1) throw ContentError("/_lootAmount", "a box holds at least one thing");
}

void DefiniteLootBoxData::CheckSettings(const ContentCheck&) const {
    if (SlotLoots.empty()) throw ContentError("/SlotLoots", "a box holds at least one thing");
    for (const std::vector<LootData>& slot : SlotLoots) Check(slot);
}
