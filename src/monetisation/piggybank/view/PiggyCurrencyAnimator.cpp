/*
 * Counts gems into a shown amount as their icons land, apart from what the piggy bank really
 * holds. OnOpened sets the starting amount and the limit, CreateFlyAnimation starts a flight, and
 * the end of that flight leads to AddCurrency, which raises the amount or lets an icon bounce off.
 * Flights and bouncing icons are kept in lists so that Disable can let go of them at any moment.
 */
#include "monetisation/piggybank/view/PiggyCurrencyAnimator.h"

#include <numbers>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Vectors.h"
#include "engine/widgets/Rect.h"
#include "rewards/CurrencyFlyAnimation.h"
#include "ui/base/BaseUI.h"

static const ContentKind<PiggyCurrencyAnimator> piggyCurrencyAnimatorKind;

// Comes before any flight: the limit starts at 0, so every gem that landed earlier would be one
// too many.
void PiggyCurrencyAnimator::OnOpened(int currentAmount, int maxAmount) {
    _maxAmount = maxAmount;
    TemporaryAmount.Set(currentAmount);
}

void PiggyCurrencyAnimator::CreateFlyAnimation(int amount, Vec3 startPoint) {
    const auto flight = std::make_shared<CurrencyFlyAnimation>(
        FlightNeeds{_needs->mPool, _needs->mAudio, _needs->mVibration, _needs->baseUI, _needs->tweens, _needs->random},
        *_target, AcceleratedFlight);
    _flying.push_back(flight);
    // The handler keeps a plain pointer, just to find the list entry. A shared_ptr inside the
    // flight's own signal would keep the flight alive for good.
    flight->Finished
        .Subscribe([this, it = flight.get(), amount] {
            AddCurrency(amount);
            std::erase_if(_flying, [it](const auto& flying) { return flying.get() == it; });
        })
        .ForGood();
    flight->GetReward(amount, startPoint, _sendAmount, _rewardPrefab);
}

void PiggyCurrencyAnimator::AddCurrency(int amount) {
    // With 90 shown and a limit of 100, 20 more make 110: the amount stops at 100 and an icon
    // bounces. 10 more fill it exactly, and nothing bounces.
    const int sum = TemporaryAmount.Get() + amount;
    TemporaryAmount.Set(std::min(sum, _maxAmount));
    if (sum <= _maxAmount) return;
    AddWhenFull.Raise();
    Rebound();
}

void PiggyCurrencyAnimator::Rebound() {
    static constexpr float Gravity = -1900, Size = 1.3f; // units per second, per second
    const float angle = _needs->random.Range("PiggyRebound", 45, 135) * std::numbers::pi_v<float> / 180;
    const Vec2 speed = GetDirection(angle) * _needs->random.Range("PiggyRebound", 700, 1000);
    const double seconds = static_cast<double>(_needs->random.Range("PiggyRebound", 0.5f, 1));
    PooledBehaviour& icon = _needs->mPool.Get(_rewardPrefab, {.parent = &_target->Owner(), .localScale = Vec3(Size)});
    Rect& rect = *icon.Owner().Find<Rect>();
    rect.SetAnchoredPosition(Vec2(0)); // not where it last landed
    const Tween run = _needs->tweens.Value(0, 1, seconds, [=, &icon, &rect](float part) {
        const float time = part * static_cast<float>(seconds);
        // An upward speed of 800 gives, after half a second, 400 - 237.5 = 162.5 units above the
        // start.
        rect.SetAnchoredPosition(speed * time + Vec2(0, Gravity * time * time / 2));
        icon.Owner().SetLocalScale(Vec3(Size * (1 - part)));
    });
    // Linear, because the formula needs part to grow evenly with time. The icon leaves the list
    // before it goes back to the pool, or Disable would return it a second time.
    run.With(Ease::Linear).Then([this, &icon] {
        std::erase_if(_icons, [&icon](const Icon& bouncing) { return bouncing.it == &icon; });
        icon.ReturnToPool();
    });
    _icons.push_back({&icon, run});
}

void PiggyCurrencyAnimator::Disable() {
    _flying.clear();
    for (const Icon& icon : std::exchange(_icons, {})) {
        // The run still moves this icon, so it has to end before the pool can hand the icon to
        // somebody else.
        icon.run.Kill();
        icon.it->ReturnToPool();
    }
}
