#include "meta/road/track/TunnelArch.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/world/models/Model.h"
#include "meta/road/track/IdleRunningLevel.h"

static const ContentKind<TunnelArch> tunnelArchKind;

void TunnelArch::Show(double) {
    const auto* level = Owner().FindAbove<IdleRunningLevel>();
    if (!level) return;
    const float ahead = Owner().Position().z - level->CharacterPoint().Position().z;
    Owner().Find<Model>()->finish.alpha = std::clamp((ahead - _fadesTo) / (_fadesFrom - _fadesTo), 0.f, 1.f);
}
