#include "economy/investcoins/InvestCoinsUI.h"

#include "core/stats/GameStats.h"
#include "economy/money/MoneyUI.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"

static const ContentKind<InvestCoinsUI> investCoinsUIKind;

void InvestCoinsUI::Enable() {
    const Reactive<double>& coins = _needs->gameStats.InvestCoins;
    _lifetimeDisposable.Add(coins.Subscribe([this](double now) { UpdateLabel(MoneyUI::Text(now)); }));
    _lifetimeDisposable.Add(coins.SubscribeChanges([this](double) { AnimateUpdate(); }));
}
