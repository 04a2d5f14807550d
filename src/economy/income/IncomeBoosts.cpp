#include "economy/income/IncomeBoosts.h"

#include "engine/content/Services.h"

static const ServiceKind<IncomeBoosts> incomeBoostsKind;
