/*
 * Checks which rewards Merge adds up under one label and which it keeps apart. A helper turns
 * reward values into the labels shown, so each expectation reads as rewards in, labels out, in the
 * order in which each kind first came.
 */
#include "candyshop/machine/rewards/CandyMachinePrizes.h"

#include <gmock/gmock.h>

#include "rewards/boosters/BoosterReward.h"
#include "rewards/boxes/ChestReward.h"

namespace {

template <class... Given>
std::vector<std::string> LabelsOf(Given... given) {
    // Owning pointers can't be copied out of an initializer list, so the fold pushes them one by
    // one, in argument order.
    std::vector<std::unique_ptr<Reward>> rewards;
    (rewards.push_back(std::make_unique<Given>(std::move(given))), ...);
    std::vector<std::string> labels;
    for (const auto& shown : CandyMachinePrizes::Merge(rewards)) labels.push_back(shown.label);
    return labels;
}

} // namespace

TEST(CandyMachinePrizesTest, ShowsEqualThingsInOne) {
    using testing::ElementsAre;
    static constexpr auto None = GemRewardSource::none;
    EXPECT_THAT(LabelsOf(MoneyReward(100), GemsReward(5, None), MoneyReward(50), GemsReward(3, None),
                         BoosterReward(1, BoosterType::TimeAccelerator), BoosterReward(2, BoosterType::GemMultiplier),
                         BoosterReward(3, BoosterType::TimeAccelerator)),
                ElementsAre("150", "8", "x4", "x2"));
    // Small chests add up, 1 + 2 to x3, but not with the non-reactive ones, whose 1 + 2 gives a 3
    // of its own.
    EXPECT_THAT(LabelsOf(ChestReward(1, LootBoxType::small, {}), ChestReward(2, LootBoxType::small, {}),
                         NonReactiveChestReward(1, LootBoxType::small, {}),
                         NonReactiveChestReward(2, LootBoxType::small, {}), ChestReward(1, LootBoxType::big, {})),
                ElementsAre("x3", "3", "x1"));
    EXPECT_THAT(LabelsOf(TicketsReward(1, None), TicketsReward(1, None)), ElementsAre("1", "1"));
}
