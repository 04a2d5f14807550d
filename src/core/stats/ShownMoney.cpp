#include "core/stats/ShownMoney.h"

#include <algorithm>

#include "core/stats/LevelStats.h"
#include "engine/content/Services.h"

static const ServiceKind<ShownMoney> shownMoneyKind;

void ShownMoney::Construct() {
    _lifetime.Add(_needs->levelStats.Money.Subscribe([this](double) { Update(); }));
}

void ShownMoney::TakeOff(double amount) {
    ++_flights;
    _moneyInTheAir += amount;
}

void ShownMoney::Land(double share) {
    _moneyInTheAir -= share;
    Update();
}

void ShownMoney::Settle() {
    if (--_flights == 0) _moneyInTheAir = 0; // and no cent less from rounding
    Update();
}

void ShownMoney::Update() { _amount.Set(std::max(_needs->levelStats.Money.Get() - _moneyInTheAir, 0.)); }
