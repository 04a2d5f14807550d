/*
 * Sends a character's Walker to a target and reports its arrival. SetTarget starts LaunchAgent,
 * which ends the earlier walk, waits for a path or for nearness, then records a Walk and sets
 * IsWalking. OnUpdate sets IsWalking to false for a walk that has no path left and is near its
 * target, and that makes StopAgent raise OnPointReached and clear WalkingDisposables. Clearing
 * them marks the walk as ended, and OnUpdate then erases it.
 */
#include "park/walking/SCharacterWalk.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "park/characters/Turning.h"

static const ContentKind<SCharacterWalk> sCharacterWalkKind;

static constexpr float SecondsToFullSpeed = 0.2f;
static constexpr float Near = 1; // units, seen from above: close enough to have arrived

static bool IsNear(const Walker& agent, Vec3 target) { return FlatDistance(agent.Owner().Position(), target) <= Near; }

void SCharacterWalk::OnInfoRegistered(WalkableInfo& info) {
    if (!info.ControlledByWalkSystem) return;
    WhileBothLast(info, info.CurrentSpeed().Subscribe([&info](float speed) { SetSpeed(info, speed); }));
    WhileBothLast(
        info, info.SetTarget.Subscribe([this, &info](Vec3 target) { StartTask("walk", LaunchAgent(info, target)); }));
    WhileBothLast(info, info.IsWalking.Subscribe([this, &info](bool isWalking) {
        if (!isWalking) StopAgent(info);
    }));
    WhileBothLast(info, info.TapSpeedMultiplier.Subscribe([&info](float multiplier) {
        if (info.Trail) info.Trail->SetActive(multiplier > 1);
    }));
}

void SCharacterWalk::SetSpeed(WalkableInfo& info, float speed) {
    info.Agent->_speed = speed;
    // Full speed takes 0.2 seconds whatever it is: 3 units a second give an acceleration of 15.
    info.Agent->_acceleration = speed / SecondsToFullSpeed;
}

Task<> SCharacterWalk::LaunchAgent(Ref<WalkableInfo> info, Vec3 target) {
    info->Agent->SetEnabled(true);
    info->WalkingDisposables.Clear(); // a walk under way ends without a report
    StopTurning(*info);
    info->DisposeCoroutine.Raise();
    info->Agent->SetSteersRotation(true);

    co_await Frames{1};
    // The character may be gone after any wait, so the Ref is tested again each time.
    if (!info) co_return;
    const Ref<Walker> agent = info->Agent;
    agent->SetDestination(target);
    if (IsNear(*agent, target))
        co_await Frames{2};
    else // on a very short way or at a high speed it may be there before anybody looks
        co_await Until{[&] { return !agent || agent->HasPath() || IsNear(*agent, target); }};
    if (!info) co_return;
    // Shared between the Walk and the subscription, so it stays valid whichever of them goes
    // first.
    const auto ended = std::make_shared<bool>(false);
    info->WalkingDisposables.Add(Subscription(ended));
    _walks.push_back({info.Get(), agent.Get(), target, ended});
    // The agent may have stopped before this entry existed, so one look is asked for without a new
    // stop.
    _mayOneBeThere = true;
    info->IsWalking.Set(true);
}

void SCharacterWalk::OnUpdate(float) {
    const std::uint64_t stops = _needs->navigation.Stops();
    // Goes on only if the count of stops has changed or a look was asked for. A changed count
    // leaves the flag as it is, so the next update looks again.
    if (std::exchange(_stopsSeen, stops) == stops && !std::exchange(_mayOneBeThere, false)) return;
    bool hasOneEnded = false;
    for (const Walk& walk : _walks) { // none begins meanwhile: LaunchAgent waits first
        if (!*walk.ended && !walk.agent->HasPath()) {
            if (IsNear(*walk.agent, walk.target))
                walk.info->IsWalking.Set(false);
            else
                _mayOneBeThere = true; // once somebody else has moved it there
        }
        // Read after IsWalking was set, as StopAgent may just have ended this very walk.
        hasOneEnded |= *walk.ended;
    }
    if (hasOneEnded) std::erase_if(_walks, [](const Walk& walk) { return *walk.ended; });
}

void SCharacterWalk::StopAgent(WalkableInfo& info) {
    info.OnPointReached.Raise();
    info.WalkingDisposables.Clear();
    info.DisposeCoroutine.Raise();
}
