/*
 * Works out the whole pose from the distance to the runner each time it is shown, and keeps no
 * state between calls.
 */
#include "meta/road/track/MakesWay.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Numbers.h"
#include "engine/scene/Object.h"
#include "meta/road/track/IdleRunningLevel.h"

static const ContentKind<MakesWay> makesWayKind;

void MakesWay::Show(double) {
    const auto* level = Owner().FindAbove<IdleRunningLevel>();
    if (!level) return;
    const float ahead = Owner().Position().z - level->CharacterPoint().Position().z;
    const float flown = Remap(ahead, _takesOff, _takesOff - _goneAfter, 0, 1);
    Owner().FindPath("Sitting")->SetLocalScale(Vec3(flown > 0 ? 0 : 1));
    Object& flying = *Owner().FindPath("Flying");
    flying.SetLocalScale(Vec3(flown > 0 ? 1 : 0));
    // The factor 4 makes the rise exactly _bow halfway: at 0.5 it is 4 * _bow * 0.25.
    flying.SetLocalPosition(_fliesTo * flown + Vec3(0, 4 * _bow * flown * (1 - flown), 0));
}
