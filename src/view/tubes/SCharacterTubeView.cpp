/*
 * Hangs the tubes of characters and employees below the objects that carry them. Each registered
 * info is subscribed to: a character's state picks the parent, while for an employee the tube's
 * place among the taken ones does.
 */
#include "view/tubes/SCharacterTubeView.h"

#include "core/pool/MPool.h"
#include "engine/motion/Tweens.h"
#include "park/characters/CharacterAnimator.h"
#include "park/tubes/Tube.h"

void SCharacterTubeView::OnInfoRegistered(CharacterTubeInfo& info) {
    // The lambda refers to info, which itself holds the subscription.
    info.LifetimeDisposables.Add(info.State.Subscribe([this, &info](CharacterTubeState) { SetView(info); }));
    auto* animator = info.Owner().Find<CharacterAnimator>();
    info.LifetimeDisposables.Add(info.Tube.SubscribeChanges([this, &info, animator](const Tube* tube) {
        animator->SwitchTubesAnimator(tube != nullptr);
        if (tube) info.SmokeEffect.GetWithoutParent(tube->Owner(), *_mPool);
    }));
}

void SCharacterTubeView::SetView(const CharacterTubeInfo& info) const {
    const Tube* tube = info.Tube.Get();
    const CharacterTubeState state = info.State.Get();
    if (tube && state == CharacterTubeState::None) info.SmokeEffect.GetWithoutParent(tube->Owner(), *_mPool);
    // A state without a parent gives null, and the tube then stays where it is.
    const Ref<Object>* place = state == CharacterTubeState::Walking    ? &info.TubeBodyParent
                               : state == CharacterTubeState::Sliding  ? &info.TubeSlideParent
                               : state == CharacterTubeState::Swimming ? &info.TubeSwimmingParent
                                                                       : nullptr;
    if (!tube || !place) return;
    Object& body = tube->Owner();
    // The parent comes first, since the local values count from it: zeros then put the tube
    // exactly on it.
    body.SetParent(**place, false);
    body.SetLocalPosition(Vec3(0));
    body.SetLocalRotation(Turned(Vec3(0)));
}

void SCharacterTubeView::OnInfoRegistered(EmployeeTubeInfo& info) {
    info.LifetimeDisposables.Add(info.TakenTubes.Added.Subscribe([this, &info](const Tube* tube, int place) {
        Object& body = tube->Owner();
        body.SetParent(*info.Parents[static_cast<std::size_t>(place)], true);
        // Unlike a character's tube, this one isn't set in place at once: two tweens of equal
        // length move and turn it there together.
        _tweens->Move(body, Vec3(0), 0.25);
        _tweens->Turn(body, Turned(Vec3(0)), 0.25);
    }));
    info.LifetimeDisposables.Add(info.TakenTubes.Removed.Subscribe(
        [this, &info](const Tube* tube, int) { info.SmokeEffect.GetWithoutParent(tube->Owner(), *_mPool); }));
}
