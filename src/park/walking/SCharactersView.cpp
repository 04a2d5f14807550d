#include "park/walking/SCharactersView.h"

#include "core/pool/MPool.h"
#include "core/pool/PFXParams.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterProgressBar.h"
#include "park/characters/WalkableInfo.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"

static const ContentKind<SCharactersView> sCharactersViewKind;

void SCharactersView::OnInfoRegistered(CharacterInfo& info) {
    WhileBothLast(info,
                  info.ShowProcessing.Subscribe([this, &info](float duration) { ShowProgressBar(info, duration); }));
    WhileBothLast(info, info.State.Subscribe([this, &info](CharacterState) {
        if (info.ZzzParticle) _needs->mPool.Free(*info.ZzzParticle);
        info.ZzzParticle = nullptr;
        SetCharacterAnimation(info);
    }));
}

void SCharactersView::ShowProgressBar(CharacterInfo& info, float duration) {
    if (!info.ProgressBar) return;
    Object& bar = info.ProgressBar->Owner();
    bar.SetLocalPosition({0, 2, 0});
    bar.SetActive(true);
    bar.SetLocalScale(Vec3(0.1f));
    _needs->tweens.Scale(bar, Vec3(0.75f), 0.2).With(Ease::OutSine).ForShow();
    info.ProgressBar->SetProcessing(duration);
}

void SCharactersView::SetCharacterAnimation(CharacterInfo& character) {
    switch (character.State.Get()) {
        case CharacterState::Idle:
            return character.Animator->SetIdle();
        case CharacterState::Walking:
        case CharacterState::SleepWalking:
            return character.WalkableComponent->Swimming ? character.Animator->SetSwimWalk()
                                                         : character.Animator->SetWalk();
        case CharacterState::Sleeping:
            character.Animator->SetIdle();
            if (character.PfxZzzParticle.Particle)
                character.ZzzParticle = character.PfxZzzParticle.GetWithoutParent(character.Owner(), _needs->mPool);
            return;
        case CharacterState::Processing:
            return SetProcessingAnimation(character);
    }
}

void SCharactersView::SetProcessingAnimation(const CharacterInfo& character) {
    CharacterAnimator& animator = *character.Animator;
    if (!character.CurrentStation) return animator.SetIdle();
    switch (character.CurrentStation->BuildingInfo->StationType()) {
        case StationType::Reception:
        case StationType::Bar:
            return animator.SetReceptionProcessing();
        case StationType::Slide:
        case StationType::Slide2:
            return animator.SetSlideProcessing();
        case StationType::Massage:
            return animator.SetMassageProcessing();
        case StationType::Climbing:
            return animator.SetClimbProcessing();
        default:
            return animator.SetIdle();
    }
}
