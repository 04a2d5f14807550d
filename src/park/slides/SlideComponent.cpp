#include "park/slides/SlideComponent.h"

#include "park/slides/SlideIncomeInfo.h"

void SlideComponent::ApplyStats() {
    for (const auto& income : _incomes) income->SetIncome(CurrentIncome());
}
