/*
 * Lets visitors swim from the entry point to their place and later away again, without ever
 * walking. Both ways go through SwimAndTurn, which runs a swim and a turn side by side and calls
 * back when the swim ends: on arrival to raise VisitorArrived, on the way out to hide the visitor.
 * The place is freed before the farewell jump.
 */
#include "candyshop/arriving/WaterEventReceptionMovementModule.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Vectors.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<WaterEventReceptionMovementModule> waterEventReceptionMovementModuleKind;

void WaterEventReceptionMovementModule::AddVisitorMoveIn(VisitorInfo& visitor, Object& place) {
    LetIn(visitor, *_entryPoint);
    // Only x and z come from the place; the height stays that of the entry point, so the swimmer
    // keeps its depth.
    SwimAndTurn(visitor, With(place.Position(), {.y = _entryPoint->Position().y}), place.Rotation(),
                [this, &visitor] { VisitorArrived.Raise(&visitor); });
}

void WaterEventReceptionMovementModule::AddVisitorMoveOut(VisitorInfo& visitor, int place) {
    PlaceFreed.Raise(place);
    visitor.CharacterInfo->Animator->SetJoyJump();
    StartRoutine("swims away", SwimAway(&visitor, place));
}

Task<> WaterEventReceptionMovementModule::SwimAway(VisitorInfo* visitor, int place) {
    co_await Seconds{1};
    const Vec3 way = _entryPoint->Position() + WayHome(place) - visitor->Owner().Position();
    SwimAndTurn(*visitor, _entryPoint->Position() + WayHome(place), LookingAlong(GetX0Z(way)),
                [this, visitor] { Hide(*visitor); });
}

void WaterEventReceptionMovementModule::SwimAndTurn(VisitorInfo& visitor, Vec3 to, Quat rotation,
                                                    std::function<void()> then) const {
    // The callback hangs on the swim, not on the turn, which is over after a third of the time: 2
    // seconds of a swim of 6.
    const Tween way = Swim(visitor, to).Then(std::move(then));
    _needs->tweens.TurnInWorld(visitor.Owner(), rotation, way.Length() / 3).ForShow();
}
