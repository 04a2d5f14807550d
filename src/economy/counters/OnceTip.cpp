#include "economy/counters/OnceTip.h"

#include "engine/scene/Object.h"
#include "park/screen/QuietMoment.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "ui/base/MUI.h"
#include "ui/elements/SpammedTip.h"
#include "ui/elements/TipController.h"
#include "ui/queue/QueuedEventsController.h"

void OnceTip::Enable() {
    if (!_needs->prefsManager.HasKey(WasSaid())) StartRoutine("explain a counter", SayOnceQuiet());
}

Task<> OnceTip::SayOnceQuiet() {
    static constexpr double Look = 0.25, Quiet = 4, Read = 2, Gone = 5; // seconds; the last two once it is said
    const auto isQuiet = [this] { return IsQuiet(_needs->mUI, _needs->queuedEventsController); };
    double seen = 0;
    while (seen < Read) {
        for (double quiet = 0; quiet < Quiet; quiet = IsNeeded() && isQuiet() ? quiet + Look : 0)
            co_await Seconds{Look};
        Say();
        for (seen = 0; seen < Gone && isQuiet(); seen += Look) co_await Seconds{Look};
        if (seen < Gone) Owner().FindAbove<TipController>()->OnClosed(); // what has opened would cover half of it
    }
    _needs->prefsManager.SetInt(WasSaid(), 1);
}
