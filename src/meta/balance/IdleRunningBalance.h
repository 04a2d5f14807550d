#pragma once

enum class DashIncomeType { SubStage = 0, Stage = 1, Offline = 2 };

// What the run through Wharf Street costs and pays in InvestCoins. Words that all its numbers go by:
//   core level    parks that the player has left (GetCoreLevel)
//   inner level   bosses beaten since; ten of them are planned for a park
//   runner level  bosses beaten in all
namespace IdleRunningBalance {

inline constexpr int DashLevelAmount = 10; // planned inner levels of a core level

// What players are meant to have spent and got up to a core level, and with it.
double GetExpensesSumByCoreLevel(int coreLevel);
double GetIncomeSumByCoreLevel(int coreLevel);
double GetExpensesSumByDashInnerIndex(int coreLevel, int innerLevel);
double GetIncomeByCoreLevel(int coreLevel);
double GetInnerDashIncome(int innerLevel, int coreLevel);
double GetInnerCoefficientWeighted(int innerLevel); // its share of a core level

// A run pays less where the boss at its end gives InvestCoins himself; what comes while away doesn't.
double GetDashIncome(DashIncomeType type, int innerLevel, int coreLevel, bool bossPaysCoins = false);
double GetBossReward(int innerLevel, int coreLevel);

} // namespace IdleRunningBalance
