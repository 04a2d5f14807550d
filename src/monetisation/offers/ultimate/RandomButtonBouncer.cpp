#include "monetisation/offers/ultimate/RandomButtonBouncer.h"

#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "engine/motion/Tweens.h"

static const ContentKind<RandomButtonBouncer> randomButtonBouncerKind;

void RandomButtonBouncer::Enable() { StartRoutine("bounce", Bounce()); }

Task<> RandomButtonBouncer::Bounce() {
    for (;;) {
        Random& random = _needs->random;
        co_await Seconds{static_cast<double>(RandomInside(random, "ButtonBounceTime", _bounceWindow))};
        const float power = RandomInside(random, "ButtonBouncePower", _bouncePower);
        _needs->tweens.PunchScale(Owner(), Vec3(power), 0.4, 1, 1);
    }
}
