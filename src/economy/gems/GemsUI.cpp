#include "economy/gems/GemsUI.h"

#include "core/stats/GameStats.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"

static const ContentKind<GemsUI> gemsUIKind;

void GemsUI::Enable() { Follow(_needs->gameStats.HardBalance()); }

void GemsUI::Disable() {
    BalanceIncomeElement::Disable();
    StopFollowing();
}
