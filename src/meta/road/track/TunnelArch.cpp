/*
 * Sets the arch's opacity from its distance to the runner alone, and leaves the model untouched
 * where no level is above it.
 */
#include "meta/road/track/TunnelArch.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Numbers.h"
#include "engine/world/models/Model.h"
#include "meta/road/track/IdleRunningLevel.h"

static const ContentKind<TunnelArch> tunnelArchKind;

void TunnelArch::Show(double) {
    const auto* level = Owner().FindAbove<IdleRunningLevel>();
    if (!level) return;
    const float ahead = Owner().Position().z - level->CharacterPoint().Position().z;
    // With the defaults, 4 units ahead gives 0.5.
    Owner().Find<Model>()->finish.alpha = Remap(ahead, _fadesTo, _fadesFrom, 0, 1);
}
