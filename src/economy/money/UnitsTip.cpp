#include "economy/money/UnitsTip.h"

#include "economy/money/ShownMoney.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "ui/base/EmptyWindow.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

static const ContentKind<UnitsTip> unitsTipKind;

namespace PrefKeys {
static const PrefKey<int> UnitsExplained{"Money_UnitsExplained"};
}

void UnitsTip::Enable() {
    if (!_needs->prefsManager.HasKey(PrefKeys::UnitsExplained)) StartRoutine("explain the units", Explain());
}

Task<> UnitsTip::Explain() {
    static constexpr double Look = 0.5, Quiet = 4; // seconds: no window hides the tip, or is about to
    const auto isTime = [this] {
        return _needs->shownMoney.Amount().Get() >= FirstLetters && !_needs->queuedEventsController.HasCurrentEvent() &&
               _needs->mUI.GetWindow<EmptyWindow>().IsOpened.Get();
    };
    for (double quiet = 0; quiet < Quiet; quiet = isTime() ? quiet + Look : 0) co_await Seconds{Look};
    _needs->prefsManager.SetInt(PrefKeys::UnitsExplained, 1);
    Say();
}
