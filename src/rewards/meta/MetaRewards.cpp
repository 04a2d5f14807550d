#include "rewards/meta/MetaRewards.h"

#include <boost/describe/enum_to_string.hpp>

#include "core/texts/DoubleConverter.h"
#include "rewards/RewardKind.h"

static const RewardKind<InvestCoinReward, BusinessBooksReward> metaRewardKinds;

std::string InvestCoinReward::Source() const { return boost::describe::enum_to_string(_source, ""); }
std::string InvestCoinReward::Description() const { return DoubleConverter::ToPrettyString(_amount); }

std::unique_ptr<Reward> InvestCoinReward::Copy(double amount) const {
    auto copy = std::make_unique<InvestCoinReward>(amount, _source);
    copy->_secondsToReward = _secondsToReward;
    return copy;
}

RewardGrant InvestCoinReward::Grant(const Occasion& occasion) const {
    return {_amount * occasion.multiplier, Source(), occasion.sourceType, occasion.challengeNumber};
}

void InvestCoinReward::Apply(RewardEvents& events, const Object& rewardIcon, const Occasion& occasion) const {
    events.Of<Events>().InvestCoins.EventRewardApplied.Raise(Grant(occasion), &rewardIcon);
}

void InvestCoinReward::ApplyImmediate(RewardEvents& events, const Occasion& occasion) const {
    events.Of<Events>().InvestCoins.EventRewardAppliedImmediate.Raise(Grant(occasion));
}
