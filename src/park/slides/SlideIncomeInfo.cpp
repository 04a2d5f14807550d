/*
 * Works out a slide's income from its raw income and a multiplier.
 */
#include "park/slides/SlideIncomeInfo.h"

#include "economy/income/MIncome.h"

double SlideIncomeInfo::Income() const {
    return _rawIncome * static_cast<double>(_mIncome->GetIncomeMultiplier(StationType));
}
