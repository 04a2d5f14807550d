/*
 * Finds the moment from which a walking character may turn to its goal. When IsWalking becomes
 * true, BeginCheck raises OnCanRotate at once or puts the character into _checks, which OnUpdate
 * polls until the remaining distance is short enough. StopCheck merely empties an entry, and
 * OnUpdate erases the emptied ones.
 */
#include "park/walking/SCharacterRotate.h"

#include "engine/content/ContentKind.h"
#include "park/characters/Turning.h"

static const ContentKind<SCharacterRotate> sCharacterRotateKind;

static constexpr float SecondsBefore = 0.3f; // of walking

// The distance grows with the speed: at 2 units a second it is near from 0.6 units on.
static bool IsNear(const Walker& agent) { return agent.RemainingDistance() <= agent._speed * SecondsBefore; }

void SCharacterRotate::OnInfoRegistered(WalkableInfo& info) {
    WhileBothLast(info, info.IsWalking.Subscribe([this, &info](bool isWalking) {
        if (isWalking) BeginCheck(info);
    }));
    WhileBothLast(info, info.DisposeCoroutine.Subscribe([this, &info] { StopCheck(info); }));
}

void SCharacterRotate::BeginCheck(WalkableInfo& info) {
    StopCheck(info);
    StopTurning(info);
    info.Agent->SetSteersRotation(true);
    if (IsNear(*info.Agent)) return info.OnCanRotate.Raise();
    info.TurnsOnceNear = true;
    _checks.push_back({&info, info.Agent});
}

void SCharacterRotate::StopCheck(WalkableInfo& info) {
    if (!std::exchange(info.TurnsOnceNear, false)) return;
    // Emptied and not erased, because OnUpdate calls this while it loops over the vector.
    for (Check& check : _checks)
        if (check.info == &info) check.info = nullptr;
}

void SCharacterRotate::OnUpdate(float) {
    bool isOneOver = false;
    for (const Check& check : _checks) { // none begins meanwhile: who is sent on waits first
        isOneOver |= !check.info;
        if (!check.info || !IsNear(*check.agent)) continue;
        isOneOver = true;
        WalkableInfo& info = *check.info;
        StopCheck(info);
        info.OnCanRotate.Raise();
    }
    if (isOneOver) std::erase_if(_checks, [](const Check& check) { return !check.info; });
}
