#pragma once
#include <boost/describe.hpp>
#include <map>
#include <string>

#include "engine/widgets/drawing/Icon.h"

class Templates;

// The prestige of a player: a rank for each round through all parks. Its name is also its term.
enum class LevelsMapPrestige {
    Prestige_none = 0,
    Prestige_bronze = 1,
    Prestige_silver = 2,
    Prestige_gold = 3,
    Prestige_platinum = 4
};
BOOST_DESCRIBE_ENUM(LevelsMapPrestige, Prestige_none, Prestige_bronze, Prestige_silver, Prestige_gold,
                    Prestige_platinum)

// What the map of parks shows for the rounds: assets/config/LevelsMap.json.
class LevelsMapConfig {
public:
    std::map<LevelsMapPrestige, IconName> _badges;

    explicit LevelsMapConfig(Templates& templates);

    static constexpr int GetPrestigeLength() { return 5; }
    static LevelsMapPrestige GetPrestige(int cycleIndex); // from the last rank on it stays
    static std::string GetPrestigeTerm(int cycleIndex);
    const std::string& GetPrestigeBadge(int cycleIndex) const;
};
BOOST_DESCRIBE_STRUCT(LevelsMapConfig, (), (_badges))
