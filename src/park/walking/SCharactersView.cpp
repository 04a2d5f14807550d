/*
 * Turns a character's state into an animation, a progress bar and sleep particles. A change of
 * State first clears what is left of an earlier sleep, then picks the animation, which for
 * Processing depends on the current station. A sleeper with particles is only noted in
 * _fallenAsleep, and Show fetches them from the pool later. WakeUp undoes both stages, also when
 * the character is removed.
 */
#include "park/walking/SCharactersView.h"

#include "core/pool/MPool.h"
#include "core/pool/PFXParams.h"
#include "engine/content/ContentKind.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterProgressBar.h"
#include "park/characters/WalkableInfo.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"

static const ContentKind<SCharactersView> sCharactersViewKind;

void SCharactersView::OnInfoRegistered(CharacterInfo& info) {
    WhileBothLast(info, info.ShowProcessing.Subscribe([&info](float duration) {
        if (info.ProgressBar) info.ProgressBar->SetProcessing(duration);
    }));
    WhileBothLast(info, info.State.Subscribe([this, &info](CharacterState) {
        if (info.PfxZzzParticle.Particle) WakeUp(info);
        SetCharacterAnimation(info);
    }));
}

void SCharactersView::WakeUp(CharacterInfo& info) {
    if (info.ZzzParticle) info.ZzzParticle->ReturnToPool();
    info.ZzzParticle = nullptr;
    // Whoever wakes before Show has run has no particles yet; off the list, it won't get them
    // while awake.
    std::erase_if(_fallenAsleep, [&info](const auto& sleeper) { return sleeper.Get() == &info; });
}

void SCharactersView::SetCharacterAnimation(CharacterInfo& character) {
    switch (character.State.Get()) {
        case CharacterState::Idle:
            return character.Animator->SetIdle();
        // Sleepwalkers move like everybody else and get no particles; only Swimming changes the
        // animation.
        case CharacterState::Walking:
        case CharacterState::SleepWalking:
            return character.WalkableComponent->Swimming ? character.Animator->SetSwimWalk()
                                                         : character.Animator->SetWalk();
        case CharacterState::Sleeping:
            character.Animator->SetIdle();
            // Nobody is listed twice: the State subscription calls WakeUp first whenever there is
            // a particle to show.
            if (character.PfxZzzParticle.Particle) _fallenAsleep.emplace_back(character);
            return;
        case CharacterState::Processing:
            return SetProcessingAnimation(character);
    }
}

void SCharactersView::Show(double) {
    // The list is swapped for an empty one, so each entry is handled once. Characters that are
    // gone are passed over, and SleepsQuietly counts as it is now, not as it was on falling
    // asleep.
    for (const Ref<CharacterInfo>& sleeper : std::exchange(_fallenAsleep, {}))
        if (sleeper && !sleeper->SleepsQuietly)
            sleeper->ZzzParticle = sleeper->PfxZzzParticle.GetWithoutParent(sleeper->Owner(), _needs->mPool);
}

void SCharactersView::SetProcessingAnimation(const CharacterInfo& character) {
    CharacterAnimator& animator = *character.Animator;
    // Without a station there is no type to choose by, so the character just stands.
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
