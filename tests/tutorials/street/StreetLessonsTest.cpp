#include <gtest/gtest.h>

#include <algorithm>
#include <map>

#include "app/player/SensiblePlayer.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/widgets/Button.h"
#include "meta/StreetPark.h"
#include "meta/StreetVisitor.h"
#include "meta/city/MetaMainScreen.h"
#include "meta/deck/MetaCardUI.h"
#include "meta/deck/MetaInventoryScreen.h"
#include "meta/road/window/IdleRunningScreen.h"
#include "meta/running/IdleRunningProgress.h"
#include "meta/running/RewardedDashAttemptController.h"
#include "support/LogLines.h"
#include "ui/base/BaseUI.h"

namespace {

struct StreetLessonsTest : StreetPark {
    // As somebody who does what the lights and arrows say: a lesson that locks a way too many holds him for ever.
    void PlayUntil(const std::function<bool()>& holds, const char* what) {
        SensiblePlayer player(*park.game);
        for (int seconds = 0; !holds(); ++seconds) {
            ASSERT_LT(seconds, 1800) << what;
            Get<LevelStats>().Money.Set(1e30);
            for (int i = 0; i < Clock::StepsPerSecond; ++i) {
                park.game->Step();
                player.Step();
            }
        }
    }
    void PlayUntilEnded(const std::vector<const char*>& lessons) {
        for (const char* lesson : lessons)
            PlayUntil([this, lesson] { return Get<PrefsManager>().HasKey(lesson); }, lesson);
    }
};

TEST_F(StreetLessonsTest, LeadFromTheFirstRunToTheDeck) {
    PlayUntilEnded({"IdleRunningTutorial_IsEnded", "BossFightTutorial_IsEnded", "ResearchCenterTutorial_IsEnded",
                    "MetaInventoryTutorial_IsEnded"});
    EXPECT_EQ(Get<IdleRunningProgress>().CurrentLevel().Get(), 1);
    const auto isAllOpen = [this] {
        Scene* street = park.game->process.scenes.Find("Meta");
        return street && !street->container.Get<BaseUI>().GetWindow<MetaMainScreen>().IsLessonOn();
    };
    PlayUntil(isAllOpen, "the end of the lessons");
    EXPECT_TRUE(Get<PrefsManager>().HasKey("TutorialMetaLootBox_Opened"));
}

TEST_F(StreetLessonsTest, TheFirstRunComesBeforeTheDeckAlsoForWhoHasManyIdeas) {
    const auto& cards = Get<MetaConfig>().Cards();
    for (const std::size_t card : {1, 2}) Get<MetaInventory>().AddItem(cards[card]);
    PlayUntilEnded({"BossFightTutorial_IsEnded", "MetaInventoryTutorial_IsEnded"});
}

TEST_F(StreetLessonsTest, TheFirstRunKeepsWhoeverCanGoOn) {
    const auto road = [this]() -> IdleRunningScreen* {
        Scene* street = park.game->process.scenes.Find("Meta");
        return street ? &street->container.Get<BaseUI>().GetWindow<IdleRunningScreen>() : nullptr;
    };
    PlayUntil([&] { return road() && road()->IsOpened.Get(); }, "the road");
    const auto canLeave = [&](double money) {
        Get<LevelStats>().Money.Set(money);
        park.Run(0.1);
        return road()->_leave->IsActive();
    };
    park.Run(5);                             // the first dash
    static constexpr double Nothing = -1e30; // also with what guests pay meanwhile
    EXPECT_FALSE(canLeave(1e9));
    EXPECT_FALSE(canLeave(Nothing)) << "an ad takes him on";
    auto& ads = road()->In().container.Get<RewardedDashAttemptController>();
    while (ads.LeftAttempts().Get() > 0) ads.OnSeen();
    EXPECT_TRUE(canLeave(Nothing));
    EXPECT_FALSE(canLeave(1e9));
}

// The Big Fish's book is spent, or was never paid.
TEST_F(StreetLessonsTest, TheThinkTankIsShownWithoutABook) {
    for (const char* lesson : {"IdleRunningTutorial_IsEnded", "BossFightTutorial_IsEnded"})
        Get<PrefsManager>().SetInt(lesson, 1);
    Get<IdleRunningProgress>().IncreaseLevel();
    ASSERT_EQ(Get<GameStats>().BusinessBooks.Get(), 0);
    PlayUntilEnded({"ResearchCenterTutorial_IsEnded", "MetaInventoryTutorial_IsEnded"});
}

// The idea at work is dearer than what the player has left.
TEST_F(StreetLessonsTest, TheDeckLeadsToAnIdeaThatCanGrow) {
    static constexpr double TwoLevels = 140, FirstLevel = 60;
    for (const char* lesson :
         {"IdleRunningTutorial_IsEnded", "BossFightTutorial_IsEnded", "ResearchCenterTutorial_IsEnded"})
        Get<PrefsManager>().SetInt(lesson, 1);
    auto& ideas = Get<MetaInventory>();
    const MetaCard& other = *ideas.AddItem(Get<MetaConfig>().Cards()[2]);
    ideas.PutIntoSlot(Idea(), 1);
    Get<GameStats>().InvestCoins.Set(TwoLevels + FirstLevel);
    while (Idea().Level() < 2) ASSERT_TRUE(ideas.Upgrade(Idea()));
    std::map<const MetaCard*, bool> opens;
    const auto isLed = [this, &opens] {
        if (Scene* street = park.game->process.scenes.Find("Meta"))
            for (const MetaCardUI* it : street->container.Get<BaseUI>().GetWindow<MetaInventoryScreen>().Cards())
                opens[it->ShownCard().get()] = it->Button().IsUsable();
        return std::ranges::any_of(opens, [](const auto& card) { return !card.second; });
    };
    PlayUntil(isLed, "the deck");
    EXPECT_TRUE(opens[&other]);
    EXPECT_FALSE(opens[&Idea()]);
}

// Which would come to who only reads.
TEST_F(StreetLessonsTest, NoIdleAdsComeOnTheStreetBeforeTheDeckIsKnown) {
    std::ofstream(park.game->Profile() / "remote.json")
        << R"({"use_meta": true, "use_no_actions_interstitials": true})";
    const auto comesWhile = [](const StreetVisitor& player) {
        const LogLines log(spdlog::level::debug);
        player.Pass(5);
        return log.Has("Show inter no_actions_interstitial");
    };
    for (const bool isKnown : {false, true}) {
        if (isKnown) Get<PrefsManager>().SetInt("MetaInventoryTutorial_IsEnded", 1);
        park.Start();
        const StreetVisitor player(*park.game);
        player.Go();
        EXPECT_EQ(comesWhile(player), isKnown);
        player.Return();
        EXPECT_TRUE(comesWhile(player));
    }
}

} // namespace
