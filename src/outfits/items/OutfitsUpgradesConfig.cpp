/*
 * Turns experience into levels and levels into percents, by sums over the levels passed.
 * GetRequiredExperience and GetLevel add the same terms in the same order, so the experience that
 * one names for a level is just enough for the other. Settings are looked up with at(), which
 * throws for a rarity without an entry, so CheckSettings demands one for each rarity.
 */
#include "outfits/items/OutfitsUpgradesConfig.h"

#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/scene/Numbers.h"

static const DocumentKind upgradesKind("config/OutfitUpgrades", &ReadAs<OutfitsUpgradesConfig>);

static float GrowthOf(int level) { return std::pow(static_cast<float>(level), 0.25f); }

float OutfitsUpgradesConfig::GetRequiredExperience(int level, OutfitRarity rarity) const {
    float growth = 0;
    for (int k = 1; k <= level; ++k) growth += GrowthOf(k);
    return GetExperienceByRarity(rarity) * growth;
}

int OutfitsUpgradesConfig::GetLevel(float experience, OutfitRarity rarity) const {
    const float start = GetExperienceByRarity(rarity);
    // With a start of 10, levels 2 and 3 need about 21.9 and 35, so 25 gives level 2. Anything
    // under 21.9 gives 1, even less than the start.
    float growth = GrowthOf(1);
    for (int level = 1;; ++level) {
        const float next = growth + GrowthOf(level + 1);
        const bool isEndless = !(start * next > start * growth); // too large for its digits: no level comes after it
        if (!(start * next <= experience) || isEndless) return level;
        growth = next;
    }
}

float OutfitsUpgradesConfig::GetAllProfitBuffPercentage(int level, OutfitRarity rarity) const {
    const BuffCoefficients& of = _buffCoefficients.at(rarity);
    float percentage = of.Initial;
    // Level 1 skips the loop and has just Initial. With A, B, C of 1, 2, 3 and Initial 5, level 3
    // gives 5 + 6 + 11 = 22.
    for (int k = 1; k < level; ++k) {
        const auto i = static_cast<float>(k);
        percentage += of.A * i * i + of.B * i + of.C;
    }
    return percentage;
}

float OutfitsUpgradesConfig::GetLevelProgress(int level, float experience, OutfitRarity rarity) const {
    const float from = GetRequiredExperience(level, rarity), to = GetRequiredExperience(level + 1, rarity);
    return Remap(experience, from, to, 0, 1);
}

void OutfitsUpgradesConfig::CheckSettings(const ContentCheck&) const {
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<OutfitRarity>>([this](auto rarity) {
        const auto start = _startExperience.find(rarity.value);
        // Negated, so that NaN is refused too.
        if (start == _startExperience.end() || !(start->second > 0))
            throw ContentError("/_startExperience", std::string("needs more than 0 for ") + rarity.name);
        if (!_buffCoefficients.contains(rarity.value))
            throw ContentError("/_buffCoefficients", std::string("says nothing about ") + rarity.name);
    });
}
