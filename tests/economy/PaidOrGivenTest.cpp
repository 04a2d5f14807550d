#include <gtest/gtest.h>

#include "app/Game.h"
#include "app/GrownPark.h"
#include "core/stats/GameStats.h"
#include "economy/boosters/MBoosters.h"
#include "economy/perks/GlobalBuffList.h"
#include "economy/perks/GlobalBuffMediator.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextField.h"
#include "park/levels/Level.h"
#include "progression/quests/MLevelQuest.h"
#include "progression/quests/track/LevelQuestReward.h"
#include "progression/zones/ZoneRewards.h"
#include "rewards/Reward.h"
#include "rewards/boxes/ChestReward.h"
#include "saves/PrefKeys.h"
#include "saves/SaveStore.h"
#include "settings/RedeemCodePopup.h"
#include "support/KilledMoments.h"
#include "support/PassingFolder.h"
#include "ui/base/MUI.h"

namespace {

constexpr const char* Boosters = "BoostersSave";
constexpr const char* BoxesEver = "Pref_Loot_Box_Index_In_Inventory"; // counts those that the player got
constexpr const char* Track = "LevelQuestRewardProgress_SavedData";

struct PaidOrGivenTest : testing::Test {
    GrownPark park{1, 0};
    PassingFolder folder;

    template <class T>
    T& Get() {
        return park.CurrentLevel().In().container.Get<T>();
    }
    std::vector<std::string> Saved(const std::filesystem::path& profile, const std::vector<std::string>& keys) {
        const std::filesystem::path copy = folder.path / "read";
        std::filesystem::remove_all(copy);
        std::filesystem::copy(profile, copy, std::filesystem::copy_options::recursive);
        const SaveStore store(copy, false);
        std::vector<std::string> values;
        for (const std::string& key : keys) {
            const SaveStore::Value* value = store.Find(key);
            values.push_back(!value                                        ? ""
                             : std::holds_alternative<int>(*value)         ? std::to_string(std::get<int>(*value))
                             : std::holds_alternative<std::string>(*value) ? std::get<std::string>(*value)
                                                                           : std::to_string(std::get<float>(*value)));
        }
        return values;
    }

    // Each of the keys changes, and all of them in the same write.
    void ExpectEither(const std::string& what, const std::vector<std::string>& keys, const std::function<void()>& act) {
        SCOPED_TRACE(what);
        const auto before = Saved(park.game->Profile(), keys);
        const auto kills = ProfilesOfKillsWithin(park.game->Profile(), folder.path / what, act);
        const auto after = Saved(park.game->Profile(), keys);
        for (std::size_t i = 0; i < keys.size(); ++i) EXPECT_NE(before[i], after[i]) << keys[i];
        ASSERT_FALSE(kills.empty());
        for (const auto& kill : kills) {
            const auto left = Saved(kill, keys);
            EXPECT_TRUE(left == before || left == after) << "after write " << kill.filename();
        }
        EXPECT_EQ(Saved(kills.back(), keys), after);
    }
};

TEST_F(PaidOrGivenTest, KilledAtAnyMomentThePlayerHasWhatWasSpentOrWhatItBuys) {
    auto& quests = Get<MLevelQuest>();
    auto& track = Get<LevelQuestReward>();
    auto& stats = park.game->process.container.Get<GameStats>();
    stats.RegisterHardTransaction(1000);
    for (const auto& quest : quests.CurrentQuests()) {
        SerializedQuestData done = quest->Progress();
        done.GainedAmount = done.RequiredAmount;
        quest->Init(done);
    }
    const auto keyOf = [](const Reward& reward) -> std::string {
        if (dynamic_cast<const GemsReward*>(&reward)) return PrefKeys::HardValue;
        if (dynamic_cast<const ChestReward*>(&reward)) return BoxesEver;
        return dynamic_cast<const MoneyReward*>(&reward) ? PrefKeys::FastChangingData : Boosters;
    };
    for (const auto& quest : quests.CurrentQuests())
        ExpectEither("quest " + quest->_prefsKey, {quest->_prefsKey, keyOf(quest->Reward())},
                     [&] { EXPECT_TRUE(quests.Claim(*quest)); });
    for (std::size_t step = 0; step < track.Steps(); ++step)
        ExpectEither("track " + std::to_string(step), {Track, keyOf(track.RewardOf(step))},
                     [&] { EXPECT_TRUE(track.Claim(step)); });

    auto& perks = Get<GlobalBuffMediator>();
    for (const auto& perk : perks.Lists())
        ExpectEither(perk->Kind(), {"pref_global_buff_key_" + perk->Kind(), PrefKeys::HardValue}, [&] {
            while (perk->NextCost() == 0 && !perk->IsMax()) perks.Buy(*perk); // the first one is a gift
            EXPECT_TRUE(perks.Buy(*perk));
        });

    auto& boosters = park.game->process.container.Get<MBoosters>();
    for (const BoosterType type : {BoosterType::GemMultiplier, BoosterType::TimeAccelerator,
                                   BoosterType::DiscountCoupon, BoosterType::BoxUpgrader}) {
        boosters.AddBooster(type, 1);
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
    ASSERT_GT(zones.Next(), 0);
    ExpectEither("zone", {PrefKeys::RewardedStarsLevel, PrefKeys::FastChangingData},
                 [&] { zones.Take(zones.Next(), 1, nullptr); });
}

} // namespace
