/*
 * Supplies what is special to ice cream when rewards are animated: which events to hear, where the
 * icons fly, how the amount is booked and which balance the counter runs up to. The balance
 * belongs to the event's progress; nothing is stored here.
 */
#include "events/icecream/IceCreamRewardAnimator.h"

#include <spdlog/spdlog.h>

#include "analytics/events/EconomyEvents.h"
#include "engine/content/Services.h"
#include "events/icecream/IceCreamReward.h"
#include "events/icecream/MHybridEvent.h"
#include "ui/base/BaseUI.h"
#include "ui/base/IAnimatorTarget.h"

static const ServiceKind<IceCreamRewardAnimator> iceCreamRewardAnimatorKind;

const RewardEvents::Kind& IceCreamRewardAnimator::Kind(const RewardEvents& events) const {
    return events.Of<IceCreamReward::Events>();
}

Rect* IceCreamRewardAnimator::Target() const {
    IAnimatorTarget* shown = UI().AnimatorTarget();
    return shown ? shown->IceCreamTarget() : nullptr;
}

void IceCreamRewardAnimator::OnApplied(const RewardGrant& grant) {
    _needs->economyEvents.OnIceCreamReward(grant.source, grant.sourceType.empty() ? "ice_cream_" : grant.sourceType,
                                           static_cast<int>(grant.amount));
}

// Goes through the event and not its progress, because only the event knows whether its end has
// passed.
void IceCreamRewardAnimator::Add(double amount) { _needs->mHybridEvent.AddIceCream(static_cast<int>(amount)); }

void IceCreamRewardAnimator::AddCurrency(double amount, const CurrencyFlyAnimation& flight) {
    CountUp(_needs->mHybridEvent.Progress().SavedAmount(), amount, flight);
    spdlog::debug("Get reward");
}

// A star's: one icon each.
void IceCreamRewardAnimator::OnShown(int icons, const CurrencyFlyAnimation& flight) {
    const Reactive<int>& balance = _needs->mHybridEvent.Progress().SavedAmount();
    // The star's ice cream is already in the balance: with 10 owned and 3 icons, the count starts
    // at 7.
    CountFrom(balance.Get() - icons, balance, flight);
}
