#include "park/pool/PoolEffectsInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Object.h"
#include "engine/world/particles/ParticleSystem.h"
#include "park/characters/CharacterAnimator.h"

static const ContentKind<PoolEffectsInfo> poolEffectsInfoKind;

void PoolEffectsInfo::EnableSteps() {
    if (!_leftStep || !_rightStep) return;
    DisableSteps();
    _steps.Add(Owner().Find<CharacterAnimator>()->_animator->Moment.Subscribe([this](const std::string& moment) {
        if (moment == "LeftStep") _leftStep->Play();
        if (moment == "RightStep") _rightStep->Play();
    }));
}
