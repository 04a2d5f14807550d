#include "rewards/CurrencyFlyAnimation.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "core/pool/MPool.h"
#include "engine/frame/Random.h"
#include "engine/scene/Vectors.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/WidgetMotion.h"
#include "rewards/WonAmount.h"
#include "ui/base/BaseUI.h"
#include "ui/base/FlyingElementsCanvas.h"
#include "ui/elements/CatchesRewards.h"
#include "ui/elements/Glitter.h"
#include "ui/screen/ScreenButton.h"

static constexpr float BurstRadius = 100; // units

static Vec2 PointInCircle(Random& random) {
    const float angle = random.Range("RewardBurst", 0, 2 * std::numbers::pi_v<float>);
    return std::sqrt(random.Range("RewardBurst", 0, 1)) * GetDirection(angle);
}

CurrencyFlyAnimation::CurrencyFlyAnimation(const FlightNeeds& needs, Rect& target, const FlightTiming& timing)
    : _needs(needs), _timing(timing), _target(target), _inFront(ScreenButton::PutInFront(target.Owner())) {}

void CurrencyFlyAnimation::LeapFrom(const Object& held) {
    static constexpr float Highest = 400; // units
    const Rect* rect = held.Find<Rect>();
    _leap = rect ? std::min(1.25f * rect->Size().y, Highest) : 0;
}

void CurrencyFlyAnimation::GetReward(double amount, Vec3 startPoint, int sendAmount,
                                     TemplateOf<FlyingPiece> rewardPrefab) {
    _rewardLeft = amount;
    _delta = std::max(std::nearbyint(amount / sendAmount), 1.);
    _flying = static_cast<int>(std::nearbyint(std::max(amount, 0.) / _delta));
    if (_flying == 0) { // too little for an icon
        LandRest();
        Settled.Raise();
        return Finished.Raise();
    }
    _rect = _needs.ui.FlyingElements().GetRect();
    for (int i = 0; i < _flying; ++i) AnimateCurrency(i, startPoint, rewardPrefab);
    if (!_gain.empty() && Counter()) ShowGain();
}

// From when the icons set off until the last one has landed.
void CurrencyFlyAnimation::ShowGain() const {
    static constexpr double SetsOff = 0.3; // of a flight
    const double landed = _timing.Whole() + _timing.StartDelay * static_cast<float>(_flying - 1);
    _needs.pool.Get(_icons.front().it->_gain, {.parent = _rect->Owner().Parent()})
        .Show(_gain, *Counter()->Owner().Find<Rect>(), SetsOff * _timing.Whole(), landed);
}

void CurrencyFlyAnimation::AnimateCurrency(int number, Vec3 startPoint, TemplateOf<FlyingPiece> rewardPrefab) {
    Tweens& tweens = _needs.tweens;
    Object& around = _rect->Owner();
    FlyingPiece& icon = _needs.pool.Get(rewardPrefab, {.parent = &around, .localScale = Vec3(0)});
    Rect& rect = *icon.Owner().Find<Rect>();
    const Vec2 start(around.ToLocal(startPoint)), end = SwitchToRectTransform(_target->MiddleOnScreen(), around);
    rect.SetAnchoredPosition(start);
    const double waits = _timing.StartDelay * static_cast<float>(number);
    icon.SetOff(number,
                {start, end, waits, _timing.Whole(), _needs.ui.ScaledRectSize().x, _flying, _flying > 1 ? _leap : 0});
    if (!_glitter) {
        _glitter = _needs.pool.Get(icon._glitter, {.parent = around.Parent()}).Owner().Find<Glitter>();
        _glitter->Owner().SetPlaceAmongSiblings(around.PlaceAmongSiblings());
        _glitter->Burst(Vec2(startPoint), 0, 2 * _timing.FlashReach);
    }
    _glitter->Follow(icon.Picture(), _target.Get());

    const Sequence run = tweens.InOrder();
    run.Pause(waits)
        .Append(tweens.Scale(icon.Owner(), Vec3(_timing.StartTargetScale), _timing.StartDistributionDur))
        .Join(MoveTo(tweens, rect, start + BurstRadius * PointInCircle(_needs.random), _timing.StartDistributionDur)
                  .With(Ease::InOutSine))
        .Pause(_timing.BeforeFlightInterval)
        .Append(MoveTo(tweens, rect, end, _timing.FlightDuration).With(Ease::InBack))
        .Join(tweens.Scale(icon.Owner(), Vec3(1), _timing.FlightDuration).With(Ease::InExpo))
        .Then([this, number] { Land(number); })
        .On(icon);
    _icons.push_back({&icon, run});
}

void CurrencyFlyAnimation::Land(int number) {
    if (number % 2 == 0) _needs.audio.PlaySound(AudioEvent::GemPanel);
    _needs.vibration.VibrateHaptic(HapticPreset::LightImpact);
    std::exchange(_icons[static_cast<std::size_t>(number)].it, nullptr)->ReturnToPool();
    if (_target) {
        Jump(_flying == 1);
        Flash(_flying == 1);
    }
    _rewardLeft -= _delta;
    OnAdd.Raise(_delta);
    if (_flying == 0 || --_flying > 0) return; // who heard of it may have cleared the rest
    LandRest();
    StopIcons();
    Settled.Raise();
    Finished.Raise(); // may destroy this
}

CatchesRewards* CurrencyFlyAnimation::Counter() const { return _target->Owner().FindAbove<CatchesRewards>(); }

void CurrencyFlyAnimation::Jump(bool isLast) const {
    Object& target = _target->Owner();
    _needs.tweens.Kill(target);
    target.SetLocalScale(Vec3(1));
    _needs.tweens.PunchScale(target, Vec3(_timing.TargetPunchStrength), _timing.TargetPunchDur, 0, 1);
    if (CatchesRewards* counter = Counter()) counter->Catch(isLast);
}

// A counter lights up itself. Numbers stay free: its own, to the right of its icon, what it has gained, to the left,
// and the counter below it.
void CurrencyFlyAnimation::Flash(bool isLast) const {
    static constexpr Vec2 AwayFromNumbers{65, 130}; // degrees
    if (!_glitter) return;
    const Vec2 place = _target->MiddleOnScreen();
    const float reach = (isLast ? 2 : 1) * _timing.FlashReach;
    if (!Counter()) return _glitter->Burst(place, isLast ? 10 : 2, reach);
    if (isLast) _glitter->Spray(place, 5, reach, AwayFromNumbers);
}

void CurrencyFlyAnimation::Clear() {
    if (_flying == 0) return;
    _flying = 0;
    StopIcons();
    LandRest();
    Settled.Raise();
}

void CurrencyFlyAnimation::LandRest() {
    const double rest = std::exchange(_rewardLeft, 0);
    if (rest > 0) OnAdd.Raise(rest);
}

void CurrencyFlyAnimation::StopIcons() {
    for (const Icon& icon : std::exchange(_icons, {})) {
        icon.run.Kill();
        if (icon.it) icon.it->ReturnToPool();
    }
    if (_glitter) _glitter->FadeAway();
    _glitter = nullptr;
    if (_rect) FlyingElementsCanvas::ClearRect(*_rect);
    _rect = nullptr;
}
