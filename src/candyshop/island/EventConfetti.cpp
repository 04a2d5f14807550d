#include "candyshop/island/EventConfetti.h"

#include "candyshop/progress/CandyShopProgress.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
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
    for (auto left = _particles; !left.empty();) {
        co_await Seconds{
            static_cast<double>(_needs->random.Range("ConfettiDelay", _confettiDelay.x, _confettiDelay.y))};
        const auto next = left.begin() + _needs->random.Index("Confetti", static_cast<int>(left.size()));
        (*next)->Play();
        left.erase(next);
    }
}
