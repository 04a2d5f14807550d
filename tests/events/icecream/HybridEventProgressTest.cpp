#include "events/icecream/HybridEventProgress.h"

#include <gmock/gmock.h>

#include <fstream>

#include "events/LiveEventPark.h"
#include "events/icecream/HESoftShop.h"
#include "events/icecream/HybridEventConfig.h"
#include "monetisation/gemoffers/ShopGemOffer.h"
#include "monetisation/gemoffers/ShopOfferController.h"
#include "rewards/RewardEvents.h"

using enum HybridEventStepRecordState;
using testing::ElementsAre;

namespace {

// A stand of three steps, for 5, 10 and 20, where ice cream buys two things.
struct SmallStand : testing::Test, LiveEventPark {
    static constexpr const char* Key = "Ice_cream_progress";
    const PassingFolder content;
    const Kinds kinds;
    Templates templates{Write(), kinds};
    const HybridEventConfig stand{templates};
    HybridEventProgress progress{stand, Prefs()};
    HESoftShop shop{{stand, progress, Prefs(), Get<RewardEvents>(), scene->container.Get<ShopOfferController>(),
                     scene->container.Get<GemOffersConfig>()}};

    std::filesystem::path Write() const {
        std::filesystem::create_directories(content.path / "config");
        const std::string reward = R"({"kind":"GemsReward","_amount":1,"_source":"season_event_shop"})";
        std::ofstream(content.path / "config/IceCream.json")
            << R"({"_pageConfigs":[[{"_amountToUnlock":5},{"_amountToUnlock":10},{"_amountToUnlock":20}]],"_softShop":[)"
            << R"({"Price":0,"LimitedAmount":true,"HaveRequiredLevel":true,"Reward":)" << reward << "},"
            << R"({"Price":50,"LimitedAmount":false,"HaveRequiredLevel":false,"Reward":)" << reward << "}]}";
        return content.path;
    }
    SmallStand() {
        progress.OnStateChanged(ChallengeEventState::Active);
        shop.OnStateChanged(ChallengeEventState::Active);
    }
    void Serve(int amount) {
        progress.IncreaseSavedAmount(amount);
        for (int i = 0; i < amount; ++i) ASSERT_TRUE(progress.ConvertSavedAmount(1));
        progress.SyncUI(); // all icons have landed
    }
    std::vector<HybridEventStepRecordState> Steps() const {
        return {progress.GetStepState(0), progress.GetStepState(1), progress.GetStepState(2)};
    }
};

TEST_F(SmallStand, GrowsByWhatIsServed) {
    progress.IncreaseSavedAmount(6);
    for (int i = 0; i < 5; ++i) EXPECT_TRUE(progress.ConvertSavedAmount(1));
    EXPECT_EQ(Prefs().GetString(Key),
              R"({"LastCompletedStepIndex":{"value":-1},"SavedAmount":{"value":1},"ConvertedAmount":{"value":5}})");
    EXPECT_THAT(Steps(), ElementsAre(Locked, Locked, Locked)) << "the icons are still flying";
    progress.IncreaseUIData(5);
    EXPECT_THAT(Steps(), ElementsAre(Current, Locked, Locked));
    Serve(9);
    EXPECT_EQ(progress.EventLevel().Get(), 1);
    Serve(1);
    EXPECT_THAT(Steps(), ElementsAre(Current, Available, Locked));
    progress.IncreaseLastCompletedIndex();
    EXPECT_THAT(Steps(), ElementsAre(Completed, Current, Locked));
}

TEST_F(SmallStand, TakesNoMoreThanItNeeds) {
    Serve(34);
    progress.IncreaseSavedAmount(2);
    EXPECT_TRUE(progress.ConvertSavedAmount(2));
    EXPECT_EQ(progress.ConvertedAmount().Get(), 35);
    EXPECT_EQ(progress.SavedAmount().Get(), 0);
    EXPECT_EQ(progress.EventLevel().Get(), stand.MaxEventLevel());
}

TEST_F(SmallStand, TreatsOpenWithTheirStepOrTheLastOne) {
    Serve(4);
    EXPECT_FALSE(shop.IsOpen(0));
    Serve(1);
    EXPECT_TRUE(shop.IsOpen(0));
    Serve(29);
    progress.IncreaseSavedAmount(50);
    EXPECT_FALSE(shop.CanBuy(1)) << "a step is missing";
    EXPECT_TRUE(progress.ConvertSavedAmount(1));
    progress.SyncUI();
    EXPECT_TRUE(shop.IsOpen(1));
    EXPECT_FALSE(shop.Buy(1)) << "49 are left";
    progress.IncreaseSavedAmount(1);
    EXPECT_TRUE(shop.Buy(1));
    EXPECT_TRUE(shop.Buy(0));
    EXPECT_EQ(Prefs().GetString("Ice_crem_soft_shop_saves"),
              R"({"PlacementData":[{"CurrentAvailableAmount":0,"Index":0},{"CurrentAvailableAmount":1,"Index":1}]})");
}

} // namespace
