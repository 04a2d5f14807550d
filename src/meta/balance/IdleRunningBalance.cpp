/*
 * Derives what a run costs and pays from two cumulative curves over core levels, one for expenses
 * and one for income. The difference between neighbouring sums is what a single core level holds,
 * and the normalised inner coefficients split that among its inner levels. Dash incomes and the
 * boss's reward are then fixed fractions of an inner level's part.
 */
#include "meta/balance/IdleRunningBalance.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

constexpr double GlobalBalanceMultiplier = 20;

// Of the first core levels; the later ones follow a curve.
constexpr std::array FirstCoreExpenses{216.5413534, 1082.706767, 10827.06767, 72000.0, 450000.0, 2700000.0};
constexpr std::array StartIncomeCoefficients{1.2, 0.95, 0.9, 0.87, 0.85, 0.85}; // of those expenses

constexpr std::array DashCoefficient{1.0, 1.0, 0.8, 0.8, 0.6, 0.6, 0.6, 0.45, 0.45, 0.45}; // by inner level
// Indexed by DashIncomeType. The casts keep the float roundings of 0.4 and 0.3; plain doubles
// would shift the results slightly.
constexpr std::array DashIncomeCoefficients{0.3, static_cast<double>(0.4f), static_cast<double>(0.3f)};
constexpr float BossPart = 0.1f;         // of an inner level's income
constexpr float BossPaysInstead = 0.05f; // less for each way of running where the boss pays InvestCoins

// Core level 6 with the growth for expenses gives exp(14.914), about 3.0 million before the
// multiplier, so the curve goes on from the 2.7 million of level 5.
double LaterCoreLevel(int coreLevel, float growth) {
    const float exponent = static_cast<float>(coreLevel + 1) * growth + 13.3537f;
    return GlobalBalanceMultiplier * std::exp(static_cast<double>(exponent));
}

double InnerCoefficient(int innerLevel) {
    const auto planned = static_cast<std::size_t>(std::clamp(innerLevel, 0, IdleRunningBalance::DashLevelAmount - 1));
    // Clamps just the table index: past the tenth inner level the exponential keeps growing while
    // the factor stays at 0.45.
    return (std::exp(innerLevel * 0.112 + 1.2) - 2.33) * DashCoefficient[planned];
}

} // namespace

double IdleRunningBalance::GetExpensesSumByCoreLevel(int coreLevel) {
    if (coreLevel < 0) return 0;
    const auto level = static_cast<std::size_t>(coreLevel);
    return level < FirstCoreExpenses.size() ? FirstCoreExpenses[level] * GlobalBalanceMultiplier
                                            : LaterCoreLevel(coreLevel, 0.22296001f);
}

double IdleRunningBalance::GetIncomeSumByCoreLevel(int coreLevel) {
    if (coreLevel < 0) return 0;
    const auto level = static_cast<std::size_t>(coreLevel);
    return level < FirstCoreExpenses.size()
               ? FirstCoreExpenses[level] * StartIncomeCoefficients[level] * GlobalBalanceMultiplier
               : LaterCoreLevel(coreLevel, 0.21738599f);
}

double IdleRunningBalance::GetIncomeByCoreLevel(int coreLevel) {
    // The sum for level -1 is 0, so level 0 needs no case of its own. Level 1 gives about 20571 -
    // 5197 = 15374.
    return GetIncomeSumByCoreLevel(coreLevel) - GetIncomeSumByCoreLevel(coreLevel - 1);
}

double IdleRunningBalance::GetInnerCoefficientWeighted(int innerLevel) {
    // Summed once, at the first call, over the ten planned inner levels. Their shares therefore
    // add up to 1, and an eleventh comes on top of that.
    static const double all = [] {
        double sum = 0;
        for (int i = 0; i < DashLevelAmount; ++i) sum += InnerCoefficient(i);
        return sum;
    }();
    return InnerCoefficient(innerLevel) / all;
}

double IdleRunningBalance::GetExpensesSumByDashInnerIndex(int coreLevel, int innerLevel) {
    double share = 0;
    // Inner level 9 brings the share to 1 and so the full sum of this core level; -1 skips the
    // loop and leaves the sum of the one before.
    for (int i = 0; i <= innerLevel; ++i) share += GetInnerCoefficientWeighted(i);
    const double before = GetExpensesSumByCoreLevel(coreLevel - 1);
    return before + (GetExpensesSumByCoreLevel(coreLevel) - before) * share;
}

double IdleRunningBalance::GetInnerDashIncome(int innerLevel, int coreLevel) {
    return GetIncomeByCoreLevel(coreLevel) * GetInnerCoefficientWeighted(innerLevel);
}

double IdleRunningBalance::GetDashIncome(DashIncomeType type, int innerLevel, int coreLevel, bool bossPaysCoins) {
    // SubStage and Stage each give up 0.05, together the 0.1 that GetBossReward pays, so the inner
    // level still pays its whole income: 0.25 + 0.35 + 0.3 + 0.1 = 1.
    const bool isLess = bossPaysCoins && type != DashIncomeType::Offline;
    return GetInnerDashIncome(innerLevel, coreLevel) *
           (DashIncomeCoefficients[static_cast<std::size_t>(type)] - static_cast<double>(isLess ? BossPaysInstead : 0));
}

double IdleRunningBalance::GetBossReward(int innerLevel, int coreLevel) {
    return GetInnerDashIncome(innerLevel, coreLevel) * static_cast<double>(BossPart);
}
