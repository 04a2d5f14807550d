#pragma once
#include <boost/describe.hpp>
#include <map>

#include "outfits/items/OutfitRarity.h"

class ContentCheck;

struct BuffCoefficients { // of the next level's percent: A i^2 + B i + C more than before
    float A = 0, B = 0, C = 0;
    float Initial = 0; // at level 1
};
BOOST_DESCRIBE_STRUCT(BuffCoefficients, (), (A, B, C, Initial))

// How pieces rise in level, from assets/config/OutfitUpgrades.json.
class OutfitsUpgradesConfig {
public:
    std::map<OutfitRarity, float> _startExperience; // of a new piece; the levels need more of it in proportion
    std::map<OutfitRarity, BuffCoefficients> _buffCoefficients;

    float GetExperienceByRarity(OutfitRarity rarity) const { return _startExperience.at(rarity); }
    float GetRequiredExperience(int level, OutfitRarity rarity) const; // in all, to have this level
    float GetAllProfitBuffPercentage(int level, OutfitRarity rarity) const;
    int GetLevel(float experience, OutfitRarity rarity) const; // that so much is enough for

    float GetLevelProgress(int level, float experience, OutfitRarity rarity) const; // 1: the next one is reached

    void CheckSettings(const ContentCheck& check) const;
};
BOOST_DESCRIBE_STRUCT(OutfitsUpgradesConfig, (), (_startExperience, _buffCoefficients))
