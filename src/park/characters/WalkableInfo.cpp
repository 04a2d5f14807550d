#include "park/characters/WalkableInfo.h"

#include <spdlog/spdlog.h>

void WalkableInfo::PoolReset() {
    Swimming = false;
    RotationTween.Kill();
    DisposeCoroutine.Raise();
    if (RotationCheckCoroutine) spdlog::warn("We need to clear rot check coroutine from reset yeah");
    WalkingDisposables.Clear();
    LifetimeDisposables.Clear();
}
