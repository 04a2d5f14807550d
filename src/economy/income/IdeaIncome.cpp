#include "economy/income/IdeaIncome.h"

#include "economy/income/MIncome.h"

double GetIdeaIncomePerHour(const MIncome& income, float percent) {
    const double withoutIdeas = income.GetIncomePerSecond() / static_cast<double>(income.GetMetaProfitCoefficient());
    return 3600 * withoutIdeas * static_cast<double>(percent) / 100;
}
