/*
 * Weighs both sides of a pitch as numbers of power. The player's side is the sum of the cards'
 * power times a bonus for matching types. The boss's side turns the InvestCoins planned for this
 * point of the run into the power of evenly upgraded cards, capped by the most that the slots can
 * hold.
 */
#include "meta/bossfight/BossFightBalance.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "core/texts/DoubleConverter.h"
#include "meta/balance/IdleRunningBalance.h"
#include "meta/cards/MetaCard.h"

static constexpr int PlacesOnTable = 5;
static constexpr int SecondBossStrength = 120; // in the first park, where one card has to do

// Only what matches exactly counts: six of a kind are too much of a good thing.
float BossFightBalance::GetAdditionalCoefficient(const std::vector<const MetaCard*>& cards) {
    // Indexed by Config.Type, whose values must stay within 0 to 2.
    std::array<int, 3> amounts{}; // by type
    for (const MetaCard* card : cards) ++amounts[static_cast<std::size_t>(card->Config.Type)];
    const auto has = [&](int amount) { return std::ranges::count(amounts, amount) > 0; };
    if (has(4)) return 1.18f;
    if (has(5)) return 1.2f;
    // Types split 3 + 2 give 1.15 and 3 + 1 + 1 give 1.1; pairs alone give no bonus.
    if (has(3)) return has(2) ? 1.15f : 1.1f;
    return 1;
}

double BossFightBalance::GetPlayerStrength(const std::vector<const MetaCard*>& cards) {
    int power = 0;
    for (const MetaCard* card : cards) power += card->Power();
    return power * static_cast<double>(GetAdditionalCoefficient(cards));
}

// InvestCoins that the player is meant to have spent when he meets this one.
static double ExpensesBefore(int innerLevel, int coreLevel) {
    const auto until = [coreLevel](int inner) {
        return IdleRunningBalance::GetExpensesSumByDashInnerIndex(coreLevel, inner);
    };
    // For inner level 3 this is the mean of the sums up to levels 2 and 4.
    if (innerLevel > 0) return (until(innerLevel - 1) + until(innerLevel + 1)) * 0.5;
    return coreLevel == 0 ? 0 : until(0);
}

double BossFightBalance::GetBossStrengthNew(const MetaConfig& config, int innerLevel, int coreLevel) {
    const int slots = MetaConfig::GetCardSlotAmount(coreLevel);
    const int most = config.GetMaxPowerForCardAmount(slots);
    if (coreLevel == 0 && innerLevel == 1) return std::min(SecondBossStrength, most);

    const double expenses = ExpensesBefore(innerLevel, coreLevel), each = expenses / slots;
    const int level = std::min(config.GetAvAchievedCardLevelIndex(each), config.GetMaxIndex());
    // What is left after even upgrades of all slots buys single further levels, whose power counts
    // for 80 percent below.
    const double left = expenses - config.GetExpensesForSingleCard(each) * slots;
    const int more = config.GetAdditionalPowerForLevels(level, config.GetAdditionalLevelAmount(level, left));
    int strength = config.GetPowerByExpensesForSingleCard(each, std::min(slots, PlacesOnTable)) +
                   static_cast<int>(std::nearbyint(static_cast<float>(more) * 0.8f));
    // Integer division goes down to a multiple of five: 123 becomes 120.
    strength = strength / 5 * 5;
    // The first boss of a park is a tenth weaker while the core level is below the number of
    // slots. This follows the rounding to fives, so 120 becomes 108.
    if (innerLevel == 0 && coreLevel < slots)
        strength = static_cast<int>(std::nearbyint(static_cast<float>(strength) * 0.9f));
    return std::min(strength, most);
}

double BossFightBalance::GetBossStrength(const MetaConfig& config, int innerLevel, int coreLevel) {
    return DoubleConverter::GetRightRounded(GetBossStrengthNew(config, innerLevel, coreLevel), false, -2, true);
}
