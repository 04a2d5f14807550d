/*
 * Works out one ride's income when asked: a raw income of 20 and a multiplier of 1.5 give 30.
 */
#include "park/income/SlideIncomeInfo.h"

#include "economy/income/MIncome.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/tips/TipsInfo.h"

static const ContentKind<SlideIncomeInfo> slideIncomeInfoKind;

double SlideIncomeInfo::Income() const {
    return _rawIncome * static_cast<double>(_needs->mIncome.GetIncomeMultiplier(StationType));
}
