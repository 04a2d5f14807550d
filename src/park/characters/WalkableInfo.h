#pragma once

#include "core/systems/BaseInfo.h"
#include "engine/motion/Tween.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Math.h"
#include "engine/scene/Object.h"
#include "engine/world/navigation/Walker.h"
#include "park/characters/IPoolResetable.h"

// Where a character of the park is sent, and how fast it goes. Raise SetTarget and wait for OnPointReached.
class WalkableInfo : public BaseInfo<WalkableInfo>, public IPoolResetable {
public:
    bool ControlledByWalkSystem = true; // false for those that move themselves
    Walker* Agent = nullptr;
    Object* Trail = nullptr; // shown while a tap makes it faster

    Reactive<bool> IsWalking;
    Signal<Vec3> SetTarget; // a place in the world: SCharacterWalk leads there
    Signal<> OnPointReached;
    Signal<> OnCanRotate;      // near enough to turn to what it came for
    Signal<> DisposeCoroutine; // SCharacterRotate ends its check for that

    // Units a second: the product of all three.
    Reactive<float> BaseSpeed;
    Reactive<float> SpeedMultiplier{1};
    Reactive<float> TapSpeedMultiplier{1};
    const Reactive<float>& CurrentSpeed() const { return _currentSpeed.Value(); }

    Signal<> Hops; // onto a seat or a table, or down again, from where it still is: SBodyLanguage shows it

    bool Swimming = false;
    Tween RotationTween;              // the last turn
    bool TurnsOnceNear = false;       // OnCanRotate is still to come on this walk
    Subscriptions WalkingDisposables; // end with the current walk

    void PoolReset() override;

private:
    Derived<float> _currentSpeed{[](float base, float game, float tap) { return base * game * tap; }, BaseSpeed,
                                 SpeedMultiplier, TapSpeedMultiplier};
};
BOOST_DESCRIBE_STRUCT(WalkableInfo, (), (ControlledByWalkSystem, Agent, Trail))
