#pragma once
#include <boost/describe.hpp>

#include "core/systems/BaseInfo.h"
#include "engine/motion/Animator.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Object.h"

// The tip jar of a spot. It is empty when a park starts: what nobody took is gone with that visit.
class TipsInfo : public BaseInfo<TipsInfo> {
public:
    Ref<Object> Visual;              // shown while there is something in it
    Ref<::Animator> Animator;        // of that: has "Appear"; may be left out
    Ref<Object> _moneyParticlePoint; // where collected money shows

    Reactive<double> Amount;
    Signal<> TryAdd;     // a service was paid: perhaps STipsInfo puts a tip in
    Signal<> TryCollect; // it was tapped: STipsInfo empties it
    Signal<double> Collected;

    static constexpr double SmallestShown = 0.01;
    bool IsShown() const { return Amount.Get() > SmallestShown; }
    Vec3 MoneyPlace() const { return (_moneyParticlePoint ? *_moneyParticlePoint : Owner()).Position(); }
};
BOOST_DESCRIBE_STRUCT(TipsInfo, (), (Visual, Animator, _moneyParticlePoint))
