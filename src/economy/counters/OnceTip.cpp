/*
 * Shows a counter's explanation in a quiet moment and saves that it was said once it stood long
 * enough to be read.
 */
#include "economy/counters/OnceTip.h"

#include "engine/scene/Object.h"
#include "park/quiet/QuietMoment.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "ui/elements/SpammedTip.h"
#include "ui/elements/TipController.h"

void OnceTip::Enable() {
    if (!_needs->prefsManager.HasKey(WasSaid())) StartRoutine("explain a counter", SayOnceQuiet());
}

Task<> OnceTip::SayOnceQuiet() {
    static constexpr double Look = 0.25, Quiet = 4, Read = 2, Gone = 5; // seconds; the last two once it is said
    double seen = 0;
    while (seen < Read) {
        do {
            co_await Until{[this] { return IsNeeded(); }};
            co_await _needs->quietMoment.Lasting(Quiet);
        } while (!IsNeeded());
        Say();
        // Interrupted after 1.5 seconds, the tip is said again later; after 3 it counts as read.
        for (seen = 0; seen < Gone && _needs->quietMoment.IsNow(); seen += Look) co_await Seconds{Look};
        if (seen < Gone) Owner().FindAbove<TipController>()->OnClosed(); // what has opened would cover half of it
    }
    _needs->prefsManager.SetInt(WasSaid(), 1);
}
