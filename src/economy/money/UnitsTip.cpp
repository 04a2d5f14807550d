#include "economy/money/UnitsTip.h"

#include "economy/money/ShownMoney.h"
#include "engine/content/ContentKind.h"
#include "saves/PrefKey.h"

static const ContentKind<UnitsTip> unitsTipKind;

namespace PrefKeys {
static const PrefKey<int> UnitsExplained{"Money_UnitsExplained"};
}

const PrefKey<int>& UnitsTip::WasSaid() const { return PrefKeys::UnitsExplained; }
bool UnitsTip::IsNeeded() const { return _needs->shownMoney.Amount().Get() >= FirstLetters; }
