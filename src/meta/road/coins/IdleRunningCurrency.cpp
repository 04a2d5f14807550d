/*
 * Makes a pooled coin fresh again each time it is handed out, and lets it pop up to full size.
 */
#include "meta/road/coins/IdleRunningCurrency.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"

static const ContentKind<IdleRunningCurrency> idleRunningCurrencyKind;

void IdleRunningCurrency::OnSpawnFromPool() {
    PooledBehaviour::OnSpawnFromPool();
    // Before the scale is set, or an old tween could still change it.
    _needs->tweens.Kill(Owner());
    Owner().SetLocalScale(Vec3(1));
    reward = 0;
}

void IdleRunningCurrency::AnimateAppearing() {
    _needs->tweens.Scale(Owner(), Vec3(1), 0.35)
        .From(Vec3(0.2f))
        .With({Ease::OutBack, 3})
        .ForShow()
        .While(WhileActive());
}
