#include "park/employees/PushableCharacterInfo.h"

#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/levels/MGame.h"
#include "view/tapping/MouseClickableObject.h"

static const ContentKind<PushableCharacterInfo> pushableCharacterInfoKind;

void PushableCharacterInfo::Construct() { _characterInfo = Owner().Find<::CharacterInfo>(); }

Task<> PushableCharacterInfo::OnInfoEnable() {
    Stop(); // who left in haste comes back without it
    if (auto* clickable = Owner().Find<MouseClickableObject>())
        LifetimeDisposables.Add(clickable->PointerDowned.Subscribe([this] { InvokePush(); }));
    co_return;
}

void PushableCharacterInfo::InvokePush() {
    Pushing.Raise(this);
    _needs->mGame.CharacterPushed.Raise();
    _needs->mVibration.PlayVibro(VibroEvent::Tap);
    _needs->mAudio.PlaySound(AudioEvent::WorkerSpeedUp);
    _characterInfo->Animator->SetPush();
    if (_characterInfo->State.Get() != CharacterState::Walking || std::exchange(_isActive, true)) return;
    WalkableInfo& walkable = *_characterInfo->WalkableComponent;
    walkable.TapSpeedMultiplier.Set(_speedMultiplier);
    if (_duration < 0)
        LifetimeDisposables.Add(walkable.OnPointReached.SubscribeOnce([this] { Stop(); }));
    else
        In().tasks.Start("hurry", WhileActive(), HurryForAWhile());
}

Task<> PushableCharacterInfo::HurryForAWhile() {
    co_await Seconds{static_cast<double>(_duration)};
    Stop();
}

void PushableCharacterInfo::Stop() {
    _characterInfo->WalkableComponent->TapSpeedMultiplier.Set(1);
    _isActive = false;
}
