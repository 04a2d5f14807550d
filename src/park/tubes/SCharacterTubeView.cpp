/*
 * Moves tube objects to match what their wearers and carriers are doing. For a visitor, a change
 * of State picks the body part the tube hangs on, and a change of Tube switches the animator and
 * shows smoke. For an employee, tubes added to TakenTubes glide into the carrying places, and
 * removed ones leave smoke. Nothing here decides who has a tube; it just follows the reactive
 * fields.
 */
#include "park/tubes/SCharacterTubeView.h"

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/Tube.h"

static const ContentKind<SCharacterTubeView> sCharacterTubeViewKind;

void SCharacterTubeView::OnInfoRegistered(CharacterTubeInfo& info) {
    info.LifetimeDisposables.Add(info.State.Subscribe([this, &info](CharacterTubeState) { SetView(info); }));
    auto* animator = info.Owner().Find<CharacterAnimator>();
    info.LifetimeDisposables.Add(info.Tube.SubscribeChanges([this, &info, animator](const Tube* tube) {
        animator->SwitchTubesAnimator(tube != nullptr);
        if (tube) info.SmokeEffect.GetWithoutParent(tube->Owner(), _needs->mPool);
    }));
}

static void PutOn(Object& tube, Object& place) {
    tube.SetParent(place, false);
    tube.SetLocalPosition(Vec3(0));
    tube.SetLocalRotation(Turned(Vec3(0)));
}

void SCharacterTubeView::SetView(const CharacterTubeInfo& info) const {
    // Tube has to be set before State, or the new state finds nothing to place.
    if (!info.Tube.Get()) return;
    Object& tube = info.Tube.Get()->Owner();
    switch (info.State.Get()) {
        case CharacterTubeState::None:
            // LeaveTube sets None while Tube still points to the old one, so the smoke appears
            // where that tube is left.
            info.SmokeEffect.GetWithoutParent(tube, _needs->mPool);
            return;
        case CharacterTubeState::Walking:
            return PutOn(tube, *info.TubeBodyParent);
        case CharacterTubeState::Sliding:
            return PutOn(tube, *info.TubeSlideParent);
        case CharacterTubeState::Swimming:
            return PutOn(tube, *info.TubeSwimmingParent);
        default: // stays where it is
            return;
    }
}

void SCharacterTubeView::OnInfoRegistered(EmployeeTubeInfo& info) {
    info.LifetimeDisposables.Add(info.TakenTubes.Added.Subscribe([this, &info](const Tube* tube, int place) {
        Object& body = tube->Owner();
        // Parents needs an entry for each place that TakenTubes can report.
        body.SetParent(*info.Parents[static_cast<std::size_t>(place)], true);
        // Glides to the carrying place in a quarter of a second, where PutOn would jump there at
        // once.
        _needs->tweens.Move(body, Vec3(0), 0.25);
        _needs->tweens.Turn(body, Turned(Vec3(0)), 0.25);
    }));
    info.LifetimeDisposables.Add(info.TakenTubes.Removed.Subscribe(
        [this, &info](const Tube* tube, int) { info.SmokeEffect.GetWithoutParent(tube->Owner(), _needs->mPool); }));
}
