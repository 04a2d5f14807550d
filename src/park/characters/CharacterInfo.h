#pragma once
#include "config/stations/StationType.h"
#include "core/pool/PFXParams.h"
#include "core/systems/BaseInfo.h"
#include "engine/reactive/Reactive.h"
#include "park/characters/CharacterState.h"
#include "park/characters/IPoolResetable.h"

class CharacterAnimator;
class CharacterProgressBar;
class DialogueInfo;
class StationInfo;
class WalkableInfo;

// What a visitor or an employee is doing. The rules change it, the views follow. Characters are never destroyed while
// their park runs, and nobody leaves it before he was served: until then rules may keep plain pointers to them. What
// can last longer, such as a chat, keeps a Ref: it is empty once a visitor has gone home.
class CharacterInfo : public BaseInfo<CharacterInfo>, public IPoolResetable {
public:
    PFXParams PfxZzzParticle; // over its head while it sleeps

    // Other parts of the same character; none where it has none.
    WalkableInfo* WalkableComponent = nullptr;
    CharacterAnimator* Animator = nullptr;
    CharacterProgressBar* ProgressBar = nullptr;
    ::DialogueInfo* DialogueInfo = nullptr;

    Reactive<CharacterState> State;
    Signal<StationInfo*> OnServingStarted, OnServingFinished; // at a slide: started, finished, started to ride
    Signal<StationType> MoveToNextStation; // a visitor is done at this kind of building: SVisitors sends it on
    Signal<float> ShowProcessing;          // for that many seconds, as SCharactersView does
    Signal<> CompleteAllStations;          // as the last service begins, or at the exit: SVisitorSpawner calls another
    Signal<> Sent;                         // an employee goes to where it will wait

    StationInfo* CurrentStation = nullptr;
    bool SleepsQuietly = false;
    Ref<PooledParticleSystem> ZzzParticle; // shown now

    void Construct();
    static constexpr auto Inject = &CharacterInfo::Construct;

    void PoolReset() override;
};
BOOST_DESCRIBE_STRUCT(CharacterInfo, (), (PfxZzzParticle))
