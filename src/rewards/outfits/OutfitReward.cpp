#include "rewards/outfits/OutfitReward.h"

#include <boost/describe/enum_to_string.hpp>

#include "rewards/RewardKind.h"

static const RewardKind<OutfitReward, RandomOutfitReward> rewardKinds;

std::string BaseOutfitReward::Source() const { return boost::describe::enum_to_string(_source, ""); }

OutfitGrant BaseOutfitReward::Grant(const Events& events, const Occasion& occasion) const {
    return {GetConfig(events), WholeReward::Whole(_amount * occasion.multiplier), Source(), occasion.sourceType,
            _showScreen};
}

void BaseOutfitReward::Apply(RewardEvents& events, const Object&, const Occasion& occasion) const {
    const Events& mine = events.Of<Events>();
    mine.EventRewardApplied.Raise(Grant(mine, occasion));
}

void BaseOutfitReward::ApplyImmediate(RewardEvents& events, const Occasion& occasion) const {
    const Events& mine = events.Of<Events>();
    mine.EventRewardAppliedImmediate.Raise(Grant(mine, occasion));
}

template <class Kind>
static std::unique_ptr<Reward> CopyOf(const Kind& reward, double amount) {
    auto copy = std::make_unique<Kind>(reward);
    copy->_amount = amount;
    return copy;
}

const OutfitItemConfig* OutfitReward::GetConfig(const Events& events) const {
    return events.GetConfig ? events.GetConfig(_config) : nullptr;
}
std::unique_ptr<Reward> OutfitReward::Copy(double amount) const { return CopyOf(*this, amount); }

const OutfitItemConfig* RandomOutfitReward::GetConfig(const Events& events) const {
    return events.GetRandomConfig ? events.GetRandomConfig(_rarity) : nullptr;
}
std::unique_ptr<Reward> RandomOutfitReward::Copy(double amount) const { return CopyOf(*this, amount); }
std::string RandomOutfitReward::Preview() const {
    return std::string("outfits/") + boost::describe::enum_to_string(_rarity, "");
}
