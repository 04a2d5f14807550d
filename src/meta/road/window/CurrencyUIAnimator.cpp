/*
 * Takes an icon from the pool for each coin, moves it along a curve to its counter, then frees it,
 * makes the counter jump and tells the caller. Animate starts that flight at once, while
 * AnimateFromBag puts a delayed hop out of the bag before it in the same sequence. Both ready the
 * icon with Begin and hand the result to Fly. The icons are also kept in _flying, so that Disable
 * can give back those still under way.
 */
#include "meta/road/window/CurrencyUIAnimator.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "engine/widgets/CurveMotion.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<CurrencyUIAnimator> currencyUIAnimatorKind;

Vec2 CurrencyUIAnimator::OnParent(Vec2 onScreen) const { return SwitchToRectTransform(onScreen, _mainParent->Owner()); }

// Throws if _configurations has no entry for the type. The Flight refers into that map, and so
// does the end of the flight in Fly, so an entry must stay while its coins fly.
CurrencyUIAnimator::Flight CurrencyUIAnimator::Begin(IdleRunningCurrencyType type, Vec2 onScreen) {
    const AnimationConfiguration& how = _configurations.at(type);
    PooledBehaviour& icon = _needs->mPool.Get(how.Icon, {.parent = &_mainParent->Owner()});
    // Fly frees an icon without taking it off this list, so empty references are cleared out
    // whenever a new coin starts.
    std::erase_if(_flying, [](const auto& it) { return !it; });
    _flying.emplace_back(icon);
    Rect& rect = *icon.Owner().Find<Rect>();
    const Vec2 from = OnParent(onScreen);
    rect.SetAnchoredPosition(from);
    icon.Owner().SetLocalRotation(Turned({}));
    icon.Owner().SetLocalScale(Vec3(how.StartScaleCoefficient));
    return {how, icon, rect, from};
}

void CurrencyUIAnimator::Fly(const Sequence& run, const Flight& flight, std::function<void()> onAnimated) {
    Tweens& tweens = _needs->tweens;
    Random& random = _needs->random;
    const AnimationConfiguration& how = flight.how;
    // The target is measured here, when the flight is planned. A coin from a bag doesn't follow a
    // counter that moves during its pauses.
    const Vec2 from = flight.from, to = OnParent(how.TargetPoint->MiddleOnScreen());
    // One toss gives the sign of both the sideways bow and the turn.
    const float side = random.Chance("CoinFlight", 0.5f) ? 1.f : -1.f;
    const Vec2 middle{GetCoord(random, "CoinFlight", from.x, to.x, how.HorizontalRange, side),
                      GetCoord(random, "CoinFlight", from.y, to.y, how.VerticalRange, 1)};
    const float turn = RandomInside(random, "CoinFlight", how.RotationRange) * side;
    const double seconds = static_cast<double>(how.Duration);

    Object& icon = flight.icon.Owner();
    run.Append(DoMoveByCurve(tweens, flight.rect, from, middle, to, seconds).With(how.MotionEase).ForShow())
        .Join(tweens.Scale(icon, Vec3(how.ScaleCoefficient), seconds).With(how.MotionEase).ForShow())
        .Join(tweens.TurnBy(icon, {0, 0, turn}, seconds).With(Ease::Linear).ForShow());
    // Another coin may land while the counter still jumps. Ending that jump and going back to size
    // 1 keeps the jumps from adding up.
    run.Then([this, &how, it = &flight.icon, onAnimated = std::move(onAnimated)] {
           _needs->mPool.Free(*it);
           Object& counter = how.BounceTarget->Owner();
           _needs->tweens.Kill(counter);
           counter.SetLocalScale(Vec3(1));
           _needs->tweens.PunchScale(counter, Vec3(how.BounceStrength), static_cast<double>(how.BounceDur)).ForShow();
           onAnimated();
       })
        .While(WhileActive());
}

void CurrencyUIAnimator::PlayEffect(Vec2 onScreen) const {
    Object& parent = _pfxParent->Owner();
    SparkleBurst::PlayAt(SwitchToRectTransform(onScreen, parent), parent, _currencyPFX, _needs->mPool);
}

void CurrencyUIAnimator::Animate(IdleRunningCurrencyType type, Vec2 onScreen, std::function<void()> onAnimated) {
    Fly(_needs->tweens.InOrder(), Begin(type, onScreen), std::move(onAnimated));
}

void CurrencyUIAnimator::AnimateFromBag(Vec2 bag, Vec2 onScreen, int index, std::function<void()> onAnimated) {
    static constexpr float AppearsAt = 0.2f; // of the way from the bag
    Tweens& tweens = _needs->tweens;
    const Flight flight = Begin(IdleRunningCurrencyType::NonIdle, onScreen);
    // With the bag at x 0 and the coin's place at x 100, it appears at x 20.
    const Vec2 first = glm::mix(OnParent(bag), flight.from, AppearsAt);
    const double seconds = static_cast<double>(_spread * flight.how.Duration);
    Object& icon = flight.icon.Owner();
    flight.rect.SetAnchoredPosition(first);
    icon.SetLocalScale(Vec3(0));

    const Sequence run = tweens.InOrder();
    const Vec3 size(flight.how.StartScaleCoefficient);
    // With the defaults, the coin of index 2 waits 0.2 seconds, spreads out for 0.21 and rests for
    // 0.25, so its flight begins after 0.66.
    run.Pause(static_cast<double>(_spawnInterval) * index)
        .Call([this, &icon, size] { icon.SetLocalScale(_startScaleCoeff * size); })
        .Append(MoveTo(tweens, flight.rect, flight.from, seconds).With(Ease::Linear))
        .Join(tweens.Scale(icon, size, seconds).With(Ease::InQuad))
        .Pause(static_cast<double>(_idleInterval));
    Fly(run, flight, std::move(onAnimated));
}

// The list is emptied before the loop, which walks the old content, so a second call finds nothing
// to return.
void CurrencyUIAnimator::Disable() {
    for (const Ref<PooledBehaviour>& icon : std::exchange(_flying, {}))
        if (icon) icon->ReturnToPool();
}
