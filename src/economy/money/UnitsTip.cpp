#include "economy/money/UnitsTip.h"

#include "economy/money/MoneyUI.h"
#include "economy/money/MoneyUIInfoPanel.h"
#include "economy/money/ShownMoney.h"
#include "engine/content/ContentKind.h"
#include "saves/PrefKey.h"

static const ContentKind<UnitsTip> unitsTipKind;

namespace PrefKeys {
static const PrefKey<int> UnitsExplained{"Money_UnitsExplained"};
}

const PrefKey<int>& UnitsTip::WasSaid() const { return PrefKeys::UnitsExplained; }

// The panel below the money says it, too, and lies in this one's place.
bool UnitsTip::IsNeeded() const {
    const bool isPanelOpen = Owner().Find<MoneyUI>()->_infoPanel->Owner().IsActiveItself();
    return !isPanelOpen && _needs->shownMoney.Amount().Get() >= FirstLetters;
}
