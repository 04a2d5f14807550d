#include "park/characters/CharacterAnimator.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Object.h"
#include "park/characters/WalkableInfo.h"

static const ContentKind<CharacterAnimator> characterAnimatorKind;

void CharacterAnimator::Construct() {
    _walkable = Owner().Find<WalkableInfo>();
    if (!_animator) _animator = Owner().FindBelow<Animator>();
}

void CharacterAnimator::Wake() {
    SwitchTubesAnimator(false);
    SetRandomIdle(_needs->random.Index("IdleRandom", 4));
    Subscribe();
}

void CharacterAnimator::SetSlideProcessing() {
    SetFloatValue("ProcessSlideIndex", static_cast<float>(_needs->random.Index("ProcessSlideIndex", 3)));
    SetTrigger("ProcessSlide");
}

void CharacterAnimator::SetReceptionProcessing() {
    SetFloatValue("ProcessReceptionIndex", static_cast<float>(_needs->random.Whole("ProcessReceptionIndex", 1, 3)));
    SetTrigger("ProcessReception");
}

void CharacterAnimator::SetYoga() {
    SetFloatValue("YogaIndex", static_cast<float>(_needs->random.Index("YogaIndex", 2)));
    SetTrigger("YogaStart");
}

void CharacterAnimator::SetPhotozone(PhotozoneType type) {
    SetFloatValue("PhotozoneIndex", static_cast<float>(type));
    SetTrigger("Photozone");
}

void CharacterAnimator::SetTrigger(std::string_view name) {
    _animator->ResetTriggers();
    _animator->SetTrigger(name);
}

void CharacterAnimator::Subscribe() {
    _speed.End();
    _speed = _walkable->CurrentSpeed().Subscribe([this](float speed) { SetWalkSpeed(speed); });
}

void CharacterAnimator::SetWalkSpeed(float characterSpeed) {
    const float speed = _referenceWalkSpeed * (characterSpeed / _referenceCharacterSpeed);
    SetFloatValue("WalkSpeed", std::min(speed, _maxWalkSpeed));
}

void CharacterAnimator::SwitchTubesAnimator(bool withTube) {
    _animator->SetController(withTube ? _tubesController : _defaultController);
}

void CharacterAnimator::SetRandomIdle(int value) {
    SetFloatValue("IdleRandom", static_cast<float>(std::clamp(value, 0, 3)));
}

float CharacterAnimator::GetFloatValue(std::string_view name) const { return _animator->Get(name); }
void CharacterAnimator::SetFloatValue(std::string_view name, float value) { _animator->Set(name, value); }
