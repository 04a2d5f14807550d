#include "rewards/boosters/BoosterReward.h"

#include <boost/describe/enum_to_string.hpp>

#include "rewards/RewardKind.h"

static const RewardKind<BoosterReward> kind;

std::string BoosterReward::Preview() const { return boost::describe::enum_to_string(_type, ""); }

void BoosterReward::ApplyImmediate(RewardEvents& events, const Occasion& occasion) const {
    events.Of<Events>().EventRewardAppliedImmediate.Raise(_type, WholeReward::Whole(_amount * occasion.multiplier));
}
