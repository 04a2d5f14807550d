#include "meta/balance/OpeningPark.h"

#include "config/prices/LevelCoefficientConfig.h"
#include "core/texts/Texts.h"

std::string DescribeOpeningPark(Texts& texts, int park) {
    static constexpr int Parks = LevelCoefficientConfig::ParksInCycle;
    if (park > Parks) return texts.Get("OpensAfterPark", (park - 1) / Parks * Parks);
    return texts.Get("Unlock at level {0}", park);
}
