/*
 * Holds the steps that swimming modules share. LetIn puts a visitor into the water, sets its ring
 * and ripples at the surface and may give it a tube; Swim then moves it by tween, with the walking
 * agent switched off. Hide ends the visit by giving back the tube and then the visitor. Heights
 * passed in are those for the feet of a visitor of size 1, and InWater adapts them to the actual
 * size.
 */
#include "candyshop/arriving/SwimmingVisitorMovementModule.h"

#include "core/pool/MPool.h"
#include "economy/speed/MSpeed.h"
#include "engine/frame/Random.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Vectors.h"
#include "engine/world/models/Figure.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/CharacterTubeInfo.h"
#include "park/characters/Tube.h"
#include "park/characters/WalkableInfo.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/pool/PoolEffectsInfo.h"
#include "park/visitors/VisitorInfo.h"

static float SizeOf(const VisitorInfo& visitor) { return visitor.Owner().FindBelow<Figure>()->_size; }

Vec3 SwimmingVisitorMovementModule::InWater(const VisitorInfo& visitor, Vec3 place) const {
    // With a _depth of 0.7, size 1 adds nothing, while size 0.6 lifts the feet by 0.28. LetIn puts
    // the surface 0.42 above those feet, so it stays at 0.7 for both.
    return place + Vec3(0, _depth * (1 - SizeOf(visitor)), 0);
}

void SwimmingVisitorMovementModule::LetIn(VisitorInfo& visitor, const Object& place) const {
    Object& body = visitor.Owner();
    visitor.CharacterInfo->WalkableComponent->Agent->SetEnabled(false);
    visitor.CharacterInfo->WalkableComponent->Swimming = true;
    body.SetPosition(InWater(visitor, place.Position()));
    body.SetRotation(place.Rotation());

    const Vec3 surface(0, _depth * SizeOf(visitor), 0); // where rings float, and what shows on the water
    visitor.CharacterTubeInfo->TubeSwimmingParent->SetLocalPosition(surface);
    if (const auto* effects = body.Find<PoolEffectsInfo>(); effects && effects->Ripples)
        effects->Ripples->SetLocalPosition(surface);
    RollTube(visitor);
    visitor.CharacterTubeInfo->State.Set(CharacterTubeState::Swimming);
}

void SwimmingVisitorMovementModule::RollTube(VisitorInfo& visitor) const {
    if (!_needs->random.Chance("SwimTube", _tubeChance)) return;
    auto& pooled = _needs->mPool.Get(_needs->random.Pick("SwimTubeKind", _tubePrefabs),
                                     {.parent = &visitor.Owner(), .localScale = Vec3(_defaultTubeScale)});
    visitor.CharacterTubeInfo->Tube.Set(pooled.Owner().Find<Tube>());
}

Tween SwimmingVisitorMovementModule::Swim(VisitorInfo& visitor, Vec3 to, float speed) const {
    Object& body = visitor.Owner();
    const float pace = _swimSpeed * _needs->mSpeed.SpeedMultiplier().Get() * speed;
    visitor.CharacterInfo->Animator->SetSwimWalk();
    const Vec3 there = InWater(visitor, to);
    // The duration is fixed at the start: 12 units at a _swimSpeed of 3, a multiplier of 1 and a
    // speed of 2 take 12 / 6 = 2 seconds. Linear easing keeps that pace even.
    return _needs->tweens.MoveInWorld(body, there, static_cast<double>(glm::distance(body.Position(), there) / pace))
        .With(Ease::Linear);
}

void SwimmingVisitorMovementModule::Splash(const VisitorInfo& visitor) const {
    const auto* effects = visitor.Owner().Find<PoolEffectsInfo>();
    if (!effects) return;
    const Vec3 place = With(visitor.Owner().Position(), {.y = _needs->mGame.LevelNow().WaterLevel});
    effects->SplashEffect.GetWorldSpace(place, Quat(1, 0, 0, 0), Vec3(1), _needs->mPool);
}

void SwimmingVisitorMovementModule::Hide(VisitorInfo& visitor) const {
    CharacterTubeInfo& info = *visitor.CharacterTubeInfo;
    if (const Tube* tube = info.Tube.Get()) {
        // The visitor lets go of the tube before the tube is freed, and both happen before
        // HideVisitor; otherwise the tube, a child of the visitor, would go to the visitors' pool
        // with it.
        info.Tube.Set(nullptr);
        _needs->mPool.Free(*tube->Owner().Find<PooledBehaviour>());
    }
    HideVisitor(visitor);
}
