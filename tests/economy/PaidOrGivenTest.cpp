/*
 * Runs one purchase, claim or gift after another in a single park and hands each to ExpectEither
 * with a label, the saved keys it touches and the action itself. The keys are those of the price
 * and of the goods, which must not drift apart if the game dies between two writes. The park is
 * shared, so what earlier steps give or spend is still there for later ones.
 */
#include <gtest/gtest.h>

#include "core/stats/GameStats.h"
#include "economy/boosters/MBoosters.h"
#include "economy/buffs/GlobalBuffList.h"
#include "economy/buffs/GlobalBuffMediator.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextField.h"
#include "progression/quests/MLevelQuest.h"
#include "progression/quests/track/LevelQuestReward.h"
#include "progression/stars/ZoneRewards.h"
#include "settings/RedeemCodePopup.h"
#include "support/PaidOrGivenPark.h"
#include "ui/base/MUI.h"

namespace {

constexpr const char* Track = "LevelQuestRewardProgress_SavedData";

struct PaidOrGivenTest : testing::Test, PaidOrGivenPark {};

TEST_F(PaidOrGivenTest, KilledAtAnyMomentThePlayerHasWhatWasSpentOrWhatItBuys) {
    auto& quests = Get<MLevelQuest>();
    auto& track = Get<LevelQuestReward>();
    auto& stats = park.game->process.container.Get<GameStats>();
    // Gems in advance, because the perks below are paid from this balance.
    stats.RegisterHardTransaction(1000);
    for (const auto& quest : quests.CurrentQuests()) {
        SerializedQuestData done = quest->Progress();
        // A claim has to succeed, so each current quest is first filled up to the amount it
        // requires.
        done.GainedAmount = done.RequiredAmount;
        quest->Init(done);
    }
    for (const auto& quest : quests.CurrentQuests())
        ExpectEither("quest " + quest->_prefsKey, {quest->_prefsKey, KeyOf(quest->Reward())},
                     [&] { EXPECT_TRUE(quests.Claim(*quest)); });
    for (std::size_t step = 0; step < track.Steps(); ++step)
        ExpectEither("track " + std::to_string(step), {Track, KeyOf(track.RewardOf(step))},
                     [&] { EXPECT_TRUE(track.Claim(step)); });

    auto& perks = Get<GlobalBuffMediator>();
    for (const auto& perk : perks.Lists()) {
        const std::string level = "pref_global_buff_key_" + perk->Kind();
        const auto buy = [&] { EXPECT_TRUE(perks.Buy(*perk)); };
        // A perk whose next level costs nothing is bought twice: here with its level as the sole
        // key and the gems unchanged, then below at the price that follows.
        if (perk->NextCost() == 0) {
            const int gems = stats.HardBalance().Get();
            ExpectEither(perk->Kind() + " for free", {level}, buy);
            EXPECT_EQ(stats.HardBalance().Get(), gems);
        }
        ExpectEither(perk->Kind(), {level, PrefKeys::HardValue}, buy);
    }

    auto& boosters = park.game->process.container.Get<MBoosters>();
    for (const BoosterType type : {BoosterType::GemMultiplier, BoosterType::TimeAccelerator,
                                   BoosterType::DiscountCoupon, BoosterType::BoxUpgrader}) {
        boosters.AddBooster(type, 1);
        // One key is enough: the amount that shrinks and the run that begins are kept in the same
        // save.
        ExpectEither("booster " + std::to_string(static_cast<int>(type)), {Boosters},
                     [&] { boosters.GetBooster(type).Activate(); });
    }

    auto& gift = Get<MUI>().GetWindow<RedeemCodePopup>();
    const std::string code = gift.promoCodeData.front().Promo;
    ExpectEither("gift code", {PrefKeys::PromoCodeUsedPrefix + code, PrefKeys::HardValue}, [&] {
        gift.Open();
        gift._codeInputField->SetText(code);
        gift._submitButton->Click();
    });

    auto& zones = Get<ZoneRewards>();
    // With no zone waiting there would be nothing to take, so the test stops here.
    ASSERT_GT(zones.Next(), 0);
    ExpectEither("zone", {PrefKeys::RewardedStarsLevel, PrefKeys::FastChangingData},
                 [&] { zones.Take(zones.Next(), 1, nullptr); });
}

} // namespace
