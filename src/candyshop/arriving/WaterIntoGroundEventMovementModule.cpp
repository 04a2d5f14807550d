/*
 * Brings visitors through water onto dry ground and back. On the way in the callbacks chain a
 * swim, the ladder and a walk to the place; on the way out Leave walks the visitor to the top,
 * JumpIn drops it into the water and SwimAway takes it home and hides it. Tweens move the body in
 * the water, on the ladder and in the jump, with the agent off; Walk switches the agent on for the
 * ground. Each stage multiplies its speed by SpeedMultiplier and divides it out at its end.
 */
#include "candyshop/arriving/WaterIntoGroundEventMovementModule.h"

#include <cmath>

#include "config/prices/EventBalanceConfig.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Vectors.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/CharacterTubeInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/levels/RunningLevel.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<WaterIntoGroundEventMovementModule> waterIntoGroundEventMovementModuleKind;

// Scales the present value instead of replacing it, so other factors survive: 1.5 times 2 is 3,
// and times 1/2 is 1.5 again. This works only if SpeedMultiplier isn't zero and stays the same
// between the two calls.
static void MultiplyWalkingSpeed(const VisitorInfo& visitor, float by) {
    Reactive<float>& speed = visitor.CharacterInfo->WalkableComponent->SpeedMultiplier;
    speed.Set(speed.Get() * by);
}

static void Walk(const VisitorInfo& visitor, Vec3 to) {
    WalkableInfo& walkable = *visitor.CharacterInfo->WalkableComponent;
    walkable.Agent->SetEnabled(true);
    visitor.CharacterInfo->State.Set(CharacterState::Walking);
    walkable.SetTarget.Raise(to);
}

void WaterIntoGroundEventMovementModule::Wake() {
    const Vec3 place = _freedPoint->LocalPosition();
    // Only the local z comes from the level's settings. Leave measures its distance to this point,
    // so it has to be set before anybody leaves.
    _freedPoint->SetLocalPosition({place.x, place.y, _needs->runningLevel.GetSettings()._freePointLocalZ});
}

void WaterIntoGroundEventMovementModule::AddVisitorMoveIn(VisitorInfo& visitor, Object& place) {
    LetIn(visitor, *_spawnPoint);
    CharacterAnimator& animator = *visitor.CharacterInfo->Animator;
    animator.MultiplySwimWalkSpeed(SpeedMultiplier);
    Swim(visitor, _climbOutPoint->Position(), SpeedMultiplier).Then([this, &visitor, &place, &animator] {
        animator.MultiplySwimWalkSpeed(1 / SpeedMultiplier);
        ClimbOut(visitor, place);
    });
}

// Moves z and y in two tweens of equal length, so that each can have its own easing; x is left
// alone. The tween returned is that of y, and what callers chain to it runs when the height is
// reached.
Tween WaterIntoGroundEventMovementModule::MoveUpOrDown(VisitorInfo& visitor, Vec3 to, double seconds, Ease ahead,
                                                       Ease upright) const {
    _needs->tweens.Move(visitor.Owner(), Axis::Z, to.z, seconds).With(std::move(ahead));
    return _needs->tweens.Move(visitor.Owner(), Axis::Y, to.y, seconds).With(std::move(upright));
}

void WaterIntoGroundEventMovementModule::ClimbOut(VisitorInfo& visitor, const Object& place) {
    CharacterAnimator& animator = *visitor.CharacterInfo->Animator;
    visitor.CharacterInfo->WalkableComponent->Swimming = false;
    visitor.CharacterTubeInfo->State.Set(CharacterTubeState::Walking);
    animator.MultiplyLadderSpeed(SpeedMultiplier);
    animator.SetLadder();
    _needs->tweens.TurnInWorld(visitor.Owner(), _climbOutPoint->Rotation(), 0.15).ForShow();
    // Up first, then forward: halfway through the time OutCubic has covered 7/8 of the height, but
    // InCubic only 1/8 of the way ahead.
    MoveUpOrDown(visitor, _topPosition->Position(), static_cast<double>(_toTopTime / SpeedMultiplier), Ease::InCubic,
                 Ease::OutCubic)
        .Then([this, &visitor, &place, &animator] {
            animator.MultiplyLadderSpeed(1 / SpeedMultiplier);
            WalkTo(visitor, place);
        });
}

void WaterIntoGroundEventMovementModule::WalkTo(VisitorInfo& visitor, const Object& place) {
    MultiplyWalkingSpeed(visitor, SpeedMultiplier);
    Walk(visitor, place.Position());
    const auto arrive = [this, &visitor, &place] {
        MultiplyWalkingSpeed(visitor, 1 / SpeedMultiplier);
        _needs->tweens.TurnInWorld(visitor.Owner(), place.Rotation(), 0.2).ForShow();
        visitor.CharacterInfo->State.Set(CharacterState::Idle);
        VisitorArrived.Raise(&visitor);
    };
    visitor.LifetimeDisposables.Add(visitor.CharacterInfo->WalkableComponent->OnPointReached.SubscribeOnce(arrive));
}

void WaterIntoGroundEventMovementModule::AddVisitorMoveOut(VisitorInfo& visitor, int place) {
    visitor.CharacterInfo->Animator->SetJoyJump();
    StartRoutine("back into the water", Leave(&visitor, place));
}

// Its place is free while it is still on its way.
Task<> WaterIntoGroundEventMovementModule::Leave(VisitorInfo* visitor, int place) {
    co_await Seconds{1};
    MultiplyWalkingSpeed(*visitor, SpeedMultiplier);
    Walk(*visitor, _topPosition->Position());
    WalkableInfo& walkable = *visitor->CharacterInfo->WalkableComponent;
    visitor->LifetimeDisposables.Add(
        walkable.OnPointReached.SubscribeOnce([this, visitor, place] { JumpIn(*visitor, place); }));
    // An estimate along z alone, made once: 6 units from the point at a speed of 3 free the place
    // after 2 seconds, whether or not the visitor has really got there.
    const float way = std::abs(visitor->Owner().Position().z - _freedPoint->Position().z);
    co_await Seconds{static_cast<double>(way / walkable.CurrentSpeed().Get())};
    // The visitor may have jumped in by now, or even be back in the pool, so nothing after the
    // wait touches it.
    PlaceFreed.Raise(place);
}

void WaterIntoGroundEventMovementModule::JumpIn(VisitorInfo& visitor, int place) {
    static constexpr float Apart = 0.9f; // units between those who jump together
    MultiplyWalkingSpeed(visitor, 1 / SpeedMultiplier);
    visitor.CharacterInfo->WalkableComponent->Agent->SetEnabled(false);
    CharacterAnimator& animator = *visitor.CharacterInfo->Animator;
    animator.MultiplyPoolJumpSpeed(SpeedMultiplier);
    animator.SetPoolJump();
    const double seconds = static_cast<double>(1 / SpeedMultiplier);
    const Vec3 foot = _climbOutPoint->Position();
    // Spreads the jumpers by place: number 2 lands 1.8 units along x from the foot of the ladder,
    // number 0 right at it.
    _needs->tweens.Move(visitor.Owner(), Axis::X, foot.x + Apart * static_cast<float>(place), seconds);
    // Shortly before the landing: with a SpeedMultiplier of 2 the jump takes 0.5 seconds and the
    // splash comes after 0.425. The wait is bound to the visitor's object, whose tweens
    // HideVisitor kills.
    _needs->tweens.Wait(seconds * 0.85).Then([this, &visitor] { Splash(visitor); }).On(visitor.Owner());
    MoveUpOrDown(visitor, InWater(visitor, foot), seconds, Ease::OutCubic, Ease::InBack)
        .Then([this, &visitor, &animator, place] {
            animator.MultiplyPoolJumpSpeed(1 / SpeedMultiplier);
            SwimAway(visitor, place);
        });
}

void WaterIntoGroundEventMovementModule::SwimAway(VisitorInfo& visitor, int place) {
    CharacterInfo& character = *visitor.CharacterInfo;
    character.WalkableComponent->Swimming = true;
    character.Animator->MultiplySwimWalkSpeed(SpeedMultiplier);
    // The state is still Walking from Leave, so setting it again would be no change. Notify tells
    // its observers anyway, and comes after Swimming is set so that they find the new value.
    character.State.Notify();
    const Vec3 home = _spawnPoint->Position() + WayHome(place), way = home - visitor.Owner().Position();
    _needs->tweens.TurnInWorld(visitor.Owner(), LookingAlong(GetX0Z(way)), 0.4).ForShow();
    Swim(visitor, home, SpeedMultiplier).Then([this, &visitor, &character] {
        // Undone before hiding, or the visitor would take the factor along into the pool.
        character.Animator->MultiplySwimWalkSpeed(1 / SpeedMultiplier);
        Hide(visitor);
    });
}
