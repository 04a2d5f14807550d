#include "ui/hud/MoneyUI.h"

#include "core/texts/DoubleConverter.h"
#include "core/texts/IntFormatted.h"
#include "economy/income/IncomeBoosts.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "saves/LevelStats.h"

static constexpr float ShownFrom = 1.01f;

void MoneyUI::Construct(const LevelStats& levelStats, const IncomeBoosts& boosts) {
    _levelStats = &levelStats;
    _boosts = &boosts;
}

void MoneyUI::Enable() {
    const Reactive<double>& money = _levelStats->Money;
    _lifetimeDisposable.Add(money.Subscribe([this](double now) { UpdateLabel(Text(now)); }));
    _lifetimeDisposable.Add(money.SubscribeChanges([this](double) { AnimateUpdate(); }));
    _lifetimeDisposable.Add(
        _boosts->IncomeMultiplier().Subscribe([this](float multiplier) { UpdateMultiplier(multiplier); }));
}

std::string MoneyUI::Text(double money) {
    return DoubleConverter::ToPrettyString(money, {.showSmallAmounts = false, .floor = true});
}

void MoneyUI::UpdateMultiplier(float multiplier) const {
    _multiplier->SetText("x" + IntFormatted(multiplier));
    _multiplier->Owner().Parent()->SetActive(multiplier > ShownFrom); // with the badge that it stands on
}
