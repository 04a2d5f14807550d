#include "park/walking/SCharacterRotate.h"

#include "engine/content/ContentKind.h"

static const ContentKind<SCharacterRotate> sCharacterRotateKind;

static constexpr float SecondsBefore = 0.3f; // of walking

static void StopCheck(WalkableInfo& info) {
    if (info.RotationCheckCoroutine) info.RotationCheckCoroutine->Cancel();
    info.RotationCheckCoroutine.reset();
}

void SCharacterRotate::OnInfoRegistered(WalkableInfo& info) {
    WhileBothLast(info, info.IsWalking.Subscribe([this, &info](bool isWalking) {
        if (!isWalking) return;
        StopCheck(info);
        info.RotationCheckCoroutine = CancelSource(WhileActive());
        In().routines.Start("turn", info.RotationCheckCoroutine->Token(), CharacterRotationCoroutine(info));
    }));
    WhileBothLast(info, info.DisposeCoroutine.Subscribe([&info] { StopCheck(info); }));
}

Task<> SCharacterRotate::CharacterRotationCoroutine(Ref<WalkableInfo> walkable) {
    walkable->RotationTween.Kill();
    const Ref<Walker> agent = walkable->Agent;
    agent->SetSteersRotation(true);
    const auto isNear = [&] { return agent->RemainingDistance() <= agent->_speed * SecondsBefore; };
    if (!isNear()) co_await Until{[&] { return !agent || !agent->IsActive() || isNear(); }};
    if (!walkable || !walkable->IsWalking.Get()) co_return;
    walkable->OnCanRotate.Raise();
}
