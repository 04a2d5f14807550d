#include "park/marks/CarriedIncome.h"

#include "engine/content/ContentKind.h"

static const ContentKind<CarriedIncome> carriedIncomeKind;
