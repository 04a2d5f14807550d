/*
 * Keeps an amount and derives its opacity from the game time since Show.
 */
#include "park/marks/CarriedIncome.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"

static const ContentKind<CarriedIncome> carriedIncomeKind;

void CarriedIncome::Show(double amount) {
    _amount = amount;
    _shownAt = _needs->clock.GameTime();
}

float CarriedIncome::Opacity() const {
    const double since = _needs->clock.GameTime() - _shownAt;
    // With the defaults, 2.05 s after Show 0.15 s remain: 0.15 / 0.3 gives 0.5.
    return static_cast<float>(std::clamp(std::min(since, _shownFor - since) / _fadesFor, 0., 1.));
}
