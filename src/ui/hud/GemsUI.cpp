#include "ui/hud/GemsUI.h"

#include "saves/GameStats.h"

void GemsUI::Enable() { Follow(_stats->HardBalance()); }

void GemsUI::Disable() {
    BalanceIncomeElement::Disable();
    StopFollowing();
}
