#pragma once

class MIncome;

// What ideas that bring so many percent earn in an hour, as the park is now.
double GetIdeaIncomePerHour(const MIncome& income, float percent);
