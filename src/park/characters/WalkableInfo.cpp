/*
 * Ends what belongs to a character's last walk as it goes back to the pool: its turn, its check
 * for turning and its subscriptions. The speeds stay as they are.
 */
#include "park/characters/WalkableInfo.h"

#include <spdlog/spdlog.h>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/navigation/Walker.h"

static const ContentKind<WalkableInfo> walkableInfoKind;

void WalkableInfo::PoolReset() {
    Swimming = false;
    RotationTween.Kill();
    DisposeCoroutine.Raise();
    if (TurnsOnceNear) spdlog::warn("We need to clear rot check coroutine from reset yeah");
    WalkingDisposables.Clear();
    LifetimeDisposables.Clear();
}
