/*
 * Passes the building's current income on to each of its slides when stats are applied.
 */
#include "park/slides/SlideComponent.h"

#include "engine/content/ContentKind.h"
#include "park/income/SlideIncomeInfo.h"
#include "view/appearing/ObjectAnimator.h"

static const ContentKind<SlideComponent> slideComponentKind;

void SlideComponent::ApplyStats() {
    for (const auto& income : _incomes) income->SetIncome(CurrentIncome());
}
