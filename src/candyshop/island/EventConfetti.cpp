/*
 * Once the game has loaded and the event is completed, plays each particle system in random order,
 * with a random pause before each.
 */
#include "candyshop/island/EventConfetti.h"

#include "candyshop/progress/CandyShopProgress.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "engine/world/particles/ParticleSystem.h"
#include "park/levels/MGame.h"

static const ContentKind<EventConfetti> eventConfettiKind;

void EventConfetti::Wake() {
    _lifetime.Add(_needs->mGame.GameLoaded.SubscribeOnce([this] {
        _lifetime.Add(FirstTrue(_needs->candyShopProgress.EventCompletedReactive(), [this] { LaunchConfetti(); }));
    }));
}

void EventConfetti::LaunchConfetti() { StartRoutine("confetti", Launch()); }

Task<> EventConfetti::Launch() {
    // Works on a copy, so _particles stays whole for another launch. Each round removes one, and
    // an empty list ends at once.
    for (auto left = _particles; !left.empty();) {
        co_await Seconds{static_cast<double>(RandomInside(_needs->random, "ConfettiDelay", _confettiDelay))};
        RandomAndRemove(_needs->random, "Confetti", left)->Play();
    }
}
