#include "monetisation/gemoffers/AllProfitMultiplierReward.h"

#include <fmt/format.h>

#include <boost/describe/enum_to_string.hpp>

#include "monetisation/gemoffers/ShopGemOffer.h"
#include "rewards/RewardKind.h"

static const RewardKind<AllProfitMultiplierReward> kind;

void AllProfitMultiplierReward::CheckSettings(const ContentCheck& check) const {
    Reward::CheckSettings(check);
    if (!GemOffersConfig(check.templates).Find(_shopGemOffer))
        throw ContentError("/_shopGemOffer", "GemOffers.json has no such Multiplier");
}

std::string AllProfitMultiplierReward::Source() const { return boost::describe::enum_to_string(_source, ""); }

std::string AllProfitMultiplierReward::Description() const { return fmt::format("x{:.0f}", _shopGemOffer); }

std::unique_ptr<Reward> AllProfitMultiplierReward::Copy(double amount) const {
    auto copy = std::make_unique<AllProfitMultiplierReward>();
    copy->_amount = amount;
    copy->_shopGemOffer = _shopGemOffer;
    copy->_source = _source;
    return copy;
}

void AllProfitMultiplierReward::ApplyImmediate(RewardEvents& events, const Occasion& occasion) const {
    events.Of<Events>().EventRewardApplied.Raise(_shopGemOffer,
                                                 {.amount = 1,
                                                  .source = fmt::format("{}_mult_{:.0f}", Source(), _shopGemOffer),
                                                  .sourceType = occasion.sourceType,
                                                  .challengeNumber = occasion.challengeNumber});
}
