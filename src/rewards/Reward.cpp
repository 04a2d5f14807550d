#include "rewards/Reward.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <cmath>
#include <limits>

#include "core/texts/DoubleConverter.h"
#include "saves/InvariantNumbers.h"

static const EntryKind<Reward, MoneyReward, GemsReward, TicketsReward> kinds;

std::string Reward::Description() const { return ToInvariantText(_amount); }

std::string MoneyReward::Description() const { return DoubleConverter::ToPrettyString(_amount); }

void MoneyReward::Apply(RewardEvents& events, const Object& rewardIcon, const Occasion& occasion) const {
    events.Money.EventRewardApplied.Raise({.amount = _amount * occasion.multiplier}, &rewardIcon);
}

void MoneyReward::ApplyImmediate(RewardEvents& events, const Occasion& occasion) const {
    events.Money.EventRewardAppliedImmediate.Raise({.amount = _amount * occasion.multiplier});
}

std::string WholeReward::Source() const { return boost::describe::enum_to_string(_source, ""); }

RewardGrant WholeReward::Grant(const Occasion& occasion) const {
    static constexpr double Most = std::numeric_limits<int>::max();
    return {std::clamp(std::nearbyint(_amount * occasion.multiplier), -Most, Most), Source(), occasion.sourceType,
            occasion.challengeNumber};
}

void WholeReward::Apply(RewardEvents& events, const Object& rewardIcon, const Occasion& occasion) const {
    Raised(events).EventRewardApplied.Raise(Grant(occasion), &rewardIcon);
}

void WholeReward::ApplyImmediate(RewardEvents& events, const Occasion& occasion) const {
    Raised(events).EventRewardAppliedImmediate.Raise(Grant(occasion));
}
