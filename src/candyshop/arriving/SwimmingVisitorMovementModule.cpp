#include "candyshop/arriving/SwimmingVisitorMovementModule.h"

#include "core/pool/MPool.h"
#include "economy/speed/MSpeed.h"
#include "engine/frame/Random.h"
#include "engine/motion/Tweens.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/CharacterTubeInfo.h"
#include "park/characters/Tube.h"
#include "park/characters/WalkableInfo.h"
#include "park/pool/PoolEffectsInfo.h"
#include "park/visitors/VisitorInfo.h"

void SwimmingVisitorMovementModule::LetIn(VisitorInfo& visitor, const Object& place) const {
    Object& body = visitor.Owner();
    visitor.CharacterInfo->WalkableComponent->Agent->SetEnabled(false);
    visitor.CharacterInfo->WalkableComponent->Swimming = true;
    body.SetPosition(place.Position());
    body.SetRotation(place.Rotation());

    const Vec3 surface(0, _depth, 0); // where rings float, and what shows on the water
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
    return _needs->tweens.MoveInWorld(body, to, static_cast<double>(glm::distance(body.Position(), to) / pace))
        .With(Ease::Linear);
}

void SwimmingVisitorMovementModule::Hide(VisitorInfo& visitor) const {
    CharacterTubeInfo& info = *visitor.CharacterTubeInfo;
    if (const Tube* tube = info.Tube.Get()) {
        info.Tube.Set(nullptr);
        _needs->mPool.Free(*tube->Owner().Find<PooledBehaviour>());
    }
    HideVisitor(visitor);
}
