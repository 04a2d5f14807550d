/*
 * Moves _shown towards 1 or 0 by the time since the last call, and turns it into the scale of the
 * things at the spot.
 */
#include "park/stations/ReadyForGuest.h"

#include <algorithm>
#include <utility>

#include "engine/content/ContentKind.h"
#include "engine/motion/Ease.h"
#include "park/stations/StationInfo.h"

static const PictureKind<ReadyForGuest> readyForGuestKind;

bool ReadyForGuest::IsReady() const {
    const StationInfo& spot = *Owner().Find<StationInfo>();
    // While a guest is on the way the things stay, and they go once it has arrived. Without a
    // guest the spot has to be available.
    return spot.IsUnlocked.Get() && (spot.CurrentVisitor ? !spot.VisitorArrived.Get() : spot.IsAvailable.Get());
}

void ReadyForGuest::Show(double time) {
    static constexpr double PopsUp = 0.35; // seconds
    // The time is stored even when nothing moves, so the next change does not begin with a leap.
    // 0.07 seconds make a step of 0.2.
    const auto passed = static_cast<float>((time - std::exchange(_lastTime, time)) / PopsUp);
    const bool isReady = IsReady();
    // An exact comparison works, as the clamp below ends on 0 or 1 precisely.
    if (_shown == (isReady ? 1.f : 0.f)) return;
    _shown = std::clamp(_shown + (isReady ? passed : -passed), 0.f, 1.f);
    _things->SetActive(_shown > 0);
    _things->SetLocalScale(Vec3(Evaluate(isReady ? BezierEase::OutBack : BezierEase::InQuad, _shown, 1, 2.5f)));
}
