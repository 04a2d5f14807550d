/*
 * Walks a visitor to the spot, lets the kind seat them, waits out the stay and gets them up again,
 * then counts the use and frees the spot. A visit starts with StartVisitorProcessing and is one
 * coroutine, so Sit and GetUp must complete before anything after them happens. Kinds must supply
 * Sit; the other hooks have defaults.
 */
#pragma once
#include "core/stats/LevelStats.h"
#include "core/systems/BaseSystem.h"
#include "engine/motion/Tweens.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/selfservice/LimitedUsesStationInfo.h"
#include "park/selfservice/SelfService.h"
#include "park/speech/SpeechBubble.h"
#include "park/stations/BuildingInfo.h"
#include "park/visitors/VisitorInfo.h"

// The visit to a spot without an employee: from the queue to the spot, down, up again after a while, and on. How to get
// down, and how getting up looks, is for each kind to say.
template <class Info>
class SSelfServiceStation : public BaseSystem<Info> {
public:
protected:
    virtual bool TellsOfItsStart() const { return true; }
    virtual Task<> Sit(VisitorInfo* visitor, Info* spot) = 0;
    virtual void ShowGettingUp(CharacterAnimator&) const {}
    virtual Task<> GetUp(VisitorInfo* visitor, Info* spot) {
        static constexpr double Duration = 1.1, Rising = 0.47;
        ShowGettingUp(*visitor->CharacterInfo->Animator);
        // The move waits 0.47 seconds for the rise and takes the other 0.63, so it ends together
        // with the 1.1 second wait below. Without a get-up point no move is made here.
        if (spot->VisitorGetUpPoint)
            _needs->tweens.MoveInWorld(visitor->Owner(), spot->VisitorGetUpPoint->Position(), Duration - Rising)
                .After(Rising)
                .ForShow();
        co_await Seconds{Duration};
    }
    virtual void OnUseBegins(Info&, double) {} // and lasts so many seconds

    friend Container;
    struct Needs {
        Tweens& tweens;
        const LevelStats& levelStats;
    };
    Given<Needs> _needs;

private:
    void OnInfoRegistered(Info& info) final {
        const LimitedUsesStationInfo& uses = *info.LimitedUsesStationInfo;
        StationInfo& spot = *info.StationInfo;
        spot.GuestStay = StayAt(info);
        info.LifetimeDisposables.Add(uses.IsDirty().Subscribe([&info](bool isDirty) { info.ShowDirty(isDirty); }));
        info.LifetimeDisposables.Add(uses.StartVisitorProcessing.Subscribe(
            [this, &info](VisitorInfo* visitor) { this->StartTask("visit", Visit(visitor, &info)); }));
    }

    float StayAt(const Info& info) const {
        // A popular station halves the stay: 10 seconds become 5.
        const bool isPopular = _needs->levelStats.Station(info.StationInfo->BuildingInfo->StationType()).IsPopular;
        return isPopular ? info.VisitorProcessingDuration / 2 : info.VisitorProcessingDuration;
    }

    Task<> Visit(VisitorInfo* visitor, Info* info) {
        CharacterInfo& character = *visitor->CharacterInfo;
        StationInfo& spot = *info->StationInfo;
        const StationType type = spot.BuildingInfo->StationType();
        // Occupied from before the walk, so that the spot doesn't count as free while its visitor
        // is on the way.
        info->LimitedUsesStationInfo->IsFree.Set(false);
        visitor->SpeechBubble->Hide();

        character.WalkableComponent->SetTarget.Raise(spot.VisitorPoint->Position());
        character.State.Set(CharacterState::Walking);
        co_await Next{character.WalkableComponent->OnPointReached};
        character.State.Set(CharacterState::Idle);

        if (TellsOfItsStart()) character.OnServingStarted.Raise(&spot);
        // The agent is off from here until after GetUp, whose tween may move the visitor; it is on
        // again before MoveToNextStation sends them on.
        character.WalkableComponent->Agent->SetEnabled(false);
        co_await Sit(visitor, info);
        // Raised once the visitor is down and before the stay begins: listeners hear the end of
        // the serving, not of the visit.
        character.OnServingFinished.Raise(&spot);
        // Worked out anew, as the station may have become popular, or ceased to be, since it
        // registered.
        spot.GuestStay = StayAt(*info);
        const double duration = static_cast<double>(spot.GuestStay);
        OnUseBegins(*info, duration);
        co_await Seconds{duration};
        co_await GetUp(visitor, info);
        character.WalkableComponent->Agent->SetEnabled(true);

        // The count comes before IsFree: a use that reaches the capacity makes the spot dirty
        // while it is still occupied, so it doesn't become available in between.
        info->LimitedUsesStationInfo->UsesAmount.Set(info->LimitedUsesStationInfo->UsesAmount.Get() + 1);
        character.MoveToNextStation.Raise(type);
        spot.VisitorServed.Raise(visitor);
        info->LimitedUsesStationInfo->IsFree.Set(true);
    }
};
