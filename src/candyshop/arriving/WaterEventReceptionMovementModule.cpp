#include "candyshop/arriving/WaterEventReceptionMovementModule.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<WaterEventReceptionMovementModule> waterEventReceptionMovementModuleKind;

void WaterEventReceptionMovementModule::AddVisitorMoveIn(VisitorInfo& visitor, Object& place) {
    LetIn(visitor, *_entryPoint);
    const Vec3 there = place.Position();
    SwimAndTurn(visitor, {there.x, _entryPoint->Position().y, there.z}, place.Rotation(),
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
    SwimAndTurn(*visitor, _entryPoint->Position() + WayHome(place), LookingAlong({way.x, 0, way.z}),
                [this, visitor] { Hide(*visitor); });
}

void WaterEventReceptionMovementModule::SwimAndTurn(VisitorInfo& visitor, Vec3 to, Quat rotation,
                                                    std::function<void()> then) const {
    const Tween way = Swim(visitor, to).Then(std::move(then));
    _needs->tweens.TurnInWorld(visitor.Owner(), rotation, way.Length() / 3).ForShow();
}
