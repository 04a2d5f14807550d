#include "economy/counters/OnceTip.h"

#include "park/screen/QuietMoment.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

void OnceTip::Enable() {
    if (!_needs->prefsManager.HasKey(WasSaid())) StartRoutine("explain a counter", SayOnceQuiet());
}

Task<> OnceTip::SayOnceQuiet() {
    static constexpr double Look = 0.5, Quiet = 4; // seconds
    const auto isTime = [this] { return IsNeeded() && IsQuiet(_needs->mUI, _needs->queuedEventsController); };
    for (double quiet = 0; quiet < Quiet; quiet = isTime() ? quiet + Look : 0) co_await Seconds{Look};
    _needs->prefsManager.SetInt(WasSaid(), 1);
    Say();
}
