/*
 * Maps the number of a round to a rank, to that rank's term and to its badge name, which comes
 * from config/LevelsMap.
 */
#include "progression/map/LevelsMapConfig.h"

#include <algorithm>

#include "engine/content/Services.h"
#include "engine/content/Templates.h"

static const DocumentKind levelsMapKind("config/LevelsMap", [](ContentCheck& check, const std::string&) {
    const LevelsMapConfig all(check.templates);
});
static const ServiceKind<LevelsMapConfig> levelsMapConfigKind;

LevelsMapConfig::LevelsMapConfig(Templates& templates) { templates.ReadInto(*this, "config/LevelsMap"); }

LevelsMapPrestige LevelsMapConfig::GetPrestige(int cycleIndex) {
    // Round 3 gives 3, Prestige_gold; rounds 4 and 9 both give 4, so callers can pass cycle + 1
    // without a check.
    return static_cast<LevelsMapPrestige>(std::min(cycleIndex, GetPrestigeLength() - 1));
}

std::string LevelsMapConfig::GetPrestigeTerm(int cycleIndex) {
    return boost::describe::enum_to_string(GetPrestige(cycleIndex), "");
}

const std::string& LevelsMapConfig::GetPrestigeBadge(int cycleIndex) const {
    return _badges.at(GetPrestige(cycleIndex)).name;
}
