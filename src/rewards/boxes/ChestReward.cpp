#include "rewards/boxes/ChestReward.h"

#include <boost/describe/enum_to_string.hpp>

#include "rewards/RewardKind.h"

static const RewardKind<ChestReward, NonReactiveChestReward> chestKinds;

std::string ChestReward::Source() const { return boost::describe::enum_to_string(_source, ""); }

std::string ChestReward::Preview() const { return std::string("boxes/") + boost::describe::enum_to_string(_type, ""); }

std::unique_ptr<Reward> ChestReward::Copy(double amount) const {
    return std::make_unique<ChestReward>(static_cast<int>(amount), _type, _source, _isIAP);
}

LootBoxGrant ChestReward::Grant(const Occasion& occasion) const {
    return {.type = _type,
            .amount = WholeReward::Whole(_amount * occasion.multiplier),
            .source = _source,
            .sourceType = occasion.sourceType,
            .isIAP = _isIAP,
            .challengeNumber = occasion.challengeNumber};
}

void ChestReward::Apply(RewardEvents& events, std::function<void()> onComplete, const Occasion& occasion) const {
    if (!OpenStraightAway()) return ApplyImmediate(events, occasion);
    LootBoxGrant grant = Grant(occasion);
    grant.onComplete = std::move(onComplete);
    events.Of<Events>().EventRewardApplied.Raise(grant);
}

void ChestReward::ApplyImmediate(RewardEvents& events, const Occasion& occasion) const {
    events.Of<Events>().EventRewardAppliedImmediate.Raise(Grant(occasion));
}

void ChestReward::Replace(RewardEvents& events, const Occasion& occasion) const {
    events.Of<Events>().EventRewardReplaced.Raise(Grant(occasion));
}
