/*
 * Runs a visit from the moment StartVisitorProcessing is raised until the spot is free again. A
 * kind supplies the play time, the play itself and the dirty look; the base does the walking, the
 * counting and the signals. The spot stays occupied until Play completes, so Play must finish for
 * the next visitor to come.
 */
#pragma once
#include "core/systems/BaseSystem.h"
#include "engine/frame/Random.h"
#include "engine/motion/Tweens.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/selfservice/LimitedUsesStationInfo.h"
#include "park/speech/SpeechBubble.h"
#include "park/stations/BuildingInfo.h"
#include "park/visitors/VisitorInfo.h"

// The visit to a spot where visitors play by themselves, each for the same time at any speed of the game.
template <class Info>
class SPlaySpot : public BaseSystem<Info> {
protected:
    virtual double PlaySeconds() const = 0;
    virtual Task<> Play(VisitorInfo* visitor, Info* spot) = 0;
    virtual void ShowDirty(Info& spot, bool isDirty) const = 0;

    friend Container;
    struct Needs {
        Tweens& tweens;
        Random& random;
    };
    Given<Needs> _needs;

private:
    void OnInfoRegistered(Info& info) final {
        const LimitedUsesStationInfo& uses = *info.LimitedUsesStationInfo;
        // Read once, when the spot registers; a later change of PlaySeconds doesn't reach
        // GuestStay from here.
        info.StationInfo->GuestStay = static_cast<float>(PlaySeconds());
        info.LifetimeDisposables.Add(
            uses.IsDirty().Subscribe([this, &info](bool isDirty) { ShowDirty(info, isDirty); }));
        info.LifetimeDisposables.Add(uses.StartVisitorProcessing.Subscribe(
            [this, &info](VisitorInfo* visitor) { this->StartTask("play", Visit(visitor, &info)); }));
    }

    Task<> Visit(VisitorInfo* visitor, Info* info) {
        CharacterInfo& character = *visitor->CharacterInfo;
        StationInfo& spot = *info->StationInfo;
        LimitedUsesStationInfo& uses = *info->LimitedUsesStationInfo;
        // Taken before the first wait, or the spot would count as free during the walk.
        uses.IsFree.Set(false);
        visitor->SpeechBubble->Hide();

        character.WalkableComponent->SetTarget.Raise(spot.VisitorPoint->Position());
        character.State.Set(CharacterState::Walking);
        co_await Next{character.WalkableComponent->OnPointReached};
        co_await Play(visitor, info);

        character.OnServingFinished.Raise(&spot);
        // Counted while the spot is still occupied: with a capacity of 3 the third use makes it
        // dirty first, so freeing it below doesn't let a fourth visitor in.
        uses.UsesAmount.Set(uses.UsesAmount.Get() + 1);
        character.MoveToNextStation.Raise(spot.BuildingInfo->StationType());
        spot.VisitorServed.Raise(visitor);
        uses.IsFree.Set(true);
    }
};
