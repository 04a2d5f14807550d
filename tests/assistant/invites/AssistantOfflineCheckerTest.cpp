/*
 * Checks how many calls came in while the game was closed, and that they are paid once in gems.
 * Return fakes an absence by writing an exit time, restarts and asks the checker; Collect then
 * pays and leaves the unused seconds in preferences. An Epic piece brings a call per 600 seconds
 * here, and an absence shorter than 600 brings none.
 */
#include "assistant/invites/AssistantOfflineChecker.h"

#include "assistant/AssistantRules.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "rewards/RewardEvents.h"
#include "saves/time/SavedTimes.h"

namespace {

struct AssistantInvites : testing::Test, AssistantRules {
    int gems = 0;
    Subscriptions watching;

    AssistantInvites() { SetUpTimes(); }
    void SetUpTimes() {
        AssistantConfig& config = Config();
        config.RarityCallSeconds[OutfitRarity::Epic] = 600;
        config.TimeCap = 7200;
        config.CallsCap = 20;
        config.MinimalOfflineTime = 600;
        // This runs again after each restart, so the old subscription is dropped before the new
        // events are followed. The sum in gems goes on.
        watching.Clear();
        watching.Add(Get<RewardEvents>().Gems.EventRewardAppliedImmediate.Subscribe(
            [this](const RewardGrant& grant) { gems += static_cast<int>(grant.amount); }));
    }
    void WearEpicHat() {
        const OutfitsConfig& outfits = Get<OutfitsConfig>();
        auto& inventory = Get<MInventory>();
        inventory.ApplyItem(inventory.AddNewItem(outfits.GetItem(OutfitSet::Shark, OutfitBodyPart::Head)));
    }
    void Carry(float seconds) {
        // Only a hat is worn in these tests, so the 7 seconds of the body must come through
        // unchanged.
        Prefs().SetString("AssistandOfflineData", "{\"HeadAdditionalTime\":" + std::to_string(seconds) +
                                                      ",\"BodyAdditionalTime\":7,\"LegsAdditionalTime\":0}");
    }
    std::string Carried() { return Prefs().GetString("AssistandOfflineData"); }
    int Return(double secondsAway) {
        const auto away = std::chrono::milliseconds(std::lround(secondsAway * 1000));
        SaveTime(Prefs(), process->clock, PrefKeys::GameExitTime, Clock().Now() - away);
        Restart();
        SetUpTimes();
        return Checker().CheckOfflineCalls().calls;
    }
    AssistantOfflineChecker& Checker() { return Get<AssistantOfflineChecker>(); }
};

TEST_F(AssistantInvites, CountTheTimeAwayByWhatIsWorn) {
    WearEpicHat();
    Carry(100);
    // 100 seconds carried and 1000 away make 1100: one call of 600, and 500 to carry on.
    EXPECT_EQ(Return(1000), 1);
    Checker().Collect(nullptr);
    EXPECT_EQ(gems, 1);
    EXPECT_EQ(Carried(), R"({"HeadAdditionalTime":500,"BodyAdditionalTime":7,"LegsAdditionalTime":0})");
    EXPECT_EQ(Checker().CheckOfflineCalls().calls, 0) << "the next park has nothing more to give";

    // TimeCap cuts the absence to 7200 seconds, enough for twelve calls; 10000 would have been
    // enough for sixteen.
    EXPECT_EQ(Return(10'000), 12);
    Checker().Collect(nullptr);
    EXPECT_EQ(gems, 13);
    const std::string paid = Carried();
    EXPECT_EQ(Return(500), 0);
    EXPECT_EQ(Return(-3600), 0) << "a clock that was set back";
    EXPECT_EQ(Carried(), paid);
}

TEST_F(AssistantInvites, TimeInCommonerClothesCountsWhole) {
    WearEpicHat();
    Carry(4000);
    EXPECT_EQ(Return(60), 0) << "nobody was away";
    // 4000 carried and 800 away make 4800 seconds, which is eight calls. The short absence before
    // it paid nothing, but took nothing from the carried time either.
    EXPECT_EQ(Return(800), 8);
}

// Killed while the letters are read, or gone to another park: they come again, and are paid once.
TEST_F(AssistantInvites, StayOwedUntilTheyArePaid) {
    WearEpicHat();
    EXPECT_EQ(Return(1300), 2);
    EXPECT_EQ(Checker().CheckOfflineCalls().calls, 2);
    // Restart is called directly, because Return would write an exit time of its own.
    Restart();
    SetUpTimes();
    EXPECT_EQ(Checker().CheckOfflineCalls().calls, 2);
    Checker().Collect(nullptr);
    Restart();
    SetUpTimes();
    EXPECT_EQ(Checker().CheckOfflineCalls().calls, 0);
    EXPECT_EQ(gems, 2);
}

} // namespace
