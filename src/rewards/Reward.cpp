#include "rewards/Reward.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <cmath>
#include <limits>

#include "core/texts/DoubleConverter.h"
#include "engine/content/Templates.h"
#include "rewards/RewardKind.h"
#include "saves/InvariantNumbers.h"

static const RewardKind<MoneyReward, GemsReward, TicketsReward> currencyKinds;

std::string Reward::Description() const { return ToInvariantText(_amount); }

void Reward::CheckSettings(const ContentCheck& check) const {
    if (_amount < 0) throw ContentError("/_amount", "would take something away");
    if (!check.templates.Exists("widgets/rewards/" + Preview()))
        throw ContentError("", "there is no widgets/rewards/" + Preview() + " that shows it");
}

std::string MoneyReward::Description() const { return DoubleConverter::ToPrettyString(_amount); }

void MoneyReward::Apply(RewardEvents& events, const Object& rewardIcon, const Occasion& occasion) const {
    events.Money.EventRewardApplied.Raise({.amount = _amount * occasion.multiplier}, &rewardIcon);
}

void MoneyReward::ApplyImmediate(RewardEvents& events, const Occasion& occasion) const {
    events.Money.EventRewardAppliedImmediate.Raise({.amount = _amount * occasion.multiplier});
}

std::string WholeReward::Source() const { return boost::describe::enum_to_string(_source, ""); }

int WholeReward::Whole(double amount) {
    static constexpr double Most = std::numeric_limits<int>::max();
    return static_cast<int>(std::clamp(std::nearbyint(amount), -Most, Most));
}

RewardGrant WholeReward::Grant(const Occasion& occasion) const {
    return {static_cast<double>(Whole(_amount * occasion.multiplier)), Source(), occasion.sourceType,
            occasion.challengeNumber};
}

void WholeReward::Apply(RewardEvents& events, const Object& rewardIcon, const Occasion& occasion) const {
    Raised(events).EventRewardApplied.Raise(Grant(occasion), &rewardIcon);
}

void WholeReward::ApplyImmediate(RewardEvents& events, const Occasion& occasion) const {
    Raised(events).EventRewardAppliedImmediate.Raise(Grant(occasion));
}
