/*
 * Walks visitors from the entry point to their place and, after a farewell jump, back to the same
 * point, where they return to the pool. Both ways work alike: set the walking state, raise the
 * target, then wait once for OnPointReached. That subscription goes into the visitor's
 * LifetimeDisposables.
 */
#include "candyshop/arriving/SimpleEventReceptionMovementModule.h"

#include "engine/content/ContentKind.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<SimpleEventReceptionMovementModule> simpleEventReceptionMovementModuleKind;

void SimpleEventReceptionMovementModule::AddVisitorMoveIn(VisitorInfo& visitor, Object& place) {
    CharacterInfo& character = *visitor.CharacterInfo;
    WalkableInfo& walkable = *character.WalkableComponent;
    // The agent is off while the body is put at the entry point directly, and on again before it
    // gets a target.
    walkable.Agent->SetEnabled(false);
    visitor.Owner().SetPosition(_entryPoint->Position());
    walkable.Agent->SetEnabled(true);
    character.State.Set(CharacterState::Walking);
    walkable.SetTarget.Raise(place.Position());
    visitor.LifetimeDisposables.Add(walkable.OnPointReached.SubscribeOnce([this, &visitor] {
        visitor.CharacterInfo->State.Set(CharacterState::Idle);
        VisitorArrived.Raise(&visitor);
    }));
}

void SimpleEventReceptionMovementModule::AddVisitorMoveOut(VisitorInfo& visitor, int place) {
    // The place is free before the jump, so the next visitor may be sent while this one still
    // stands there.
    PlaceFreed.Raise(place);
    visitor.CharacterInfo->Animator->SetJoyJump();
    StartRoutine("goes home", GoHome(&visitor));
}

Task<> SimpleEventReceptionMovementModule::GoHome(VisitorInfo* visitor) {
    co_await Seconds{1};
    CharacterInfo& character = *visitor->CharacterInfo;
    character.State.Set(CharacterState::Walking);
    character.WalkableComponent->SetTarget.Raise(_entryPoint->Position());
    visitor->LifetimeDisposables.Add(
        character.WalkableComponent->OnPointReached.SubscribeOnce([this, visitor] { HideVisitor(*visitor); }));
}
