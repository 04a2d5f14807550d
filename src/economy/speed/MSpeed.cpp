/*
 * Sets the booster's factor of the game speed to 2 while the time accelerator is active, and to 1
 * otherwise.
 */
#include "economy/speed/MSpeed.h"

#include "economy/boosters/MBoosters.h"
#include "engine/content/Services.h"

static const ServiceKind<MSpeed> mSpeedKind;

void MSpeed::Construct(MBoosters& boosters) {
    const BoosterBase& accelerator = boosters.GetBooster(BoosterType::TimeAccelerator);
    const auto update = [this, &accelerator] { BoosterBoost.Set(accelerator.Active() ? 2 : 1); };
    // Covers an accelerator that is already active at this point.
    update();
    _lifetime.Add(accelerator.StateChanged.Subscribe(update));
}
