#include "meta/city/MetaController.h"

#include <gtest/gtest.h>

#include "app/Game.h"
#include "app/GrownPark.h"
#include "app/WindowGuide.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/Button.h"
#include "meta/city/MetaMainScreen.h"
#include "park/screen/GameScreen.h"
#include "park/screen/ScreenButton.h"
#include "rewards/Reward.h"
#include "rewards/RewardEvents.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

namespace {

struct StreetVisitor { // goes to Wharf Street and back
    GrownPark park{1, 10};
    Process& everything = park.game->process;

    StreetVisitor() { // once nothing else wants the screen
        const WindowGuide guide(Home());
        for (int i = 0; i < 1000 && Home().container.Get<QueuedEventsController>().HasCurrentEvent(); ++i) {
            guide.GoWhereTheLightIs();
            guide.Leave();
            park.Run(0.5);
        }
    }

    Scene& Home() { return *everything.scenes.Find("Main"); }
    Scene* Street() { return everything.scenes.Find("Meta"); }
    GameScreen& HomeScreen() { return Home().container.Get<MUI>().GetWindow<GameScreen>(); }
    MetaMainScreen& City() { return Street()->container.Get<BaseUI>().GetWindow<MetaMainScreen>(); }
    double Money() { return Home().container.Get<LevelStats>().Money.Get(); }
    std::size_t Things() { return Street()->Root().FindAllBelow<Component>().size(); }
    bool IsQueueHeld() { return Home().container.Get<QueuedEventsController>().IsCurrentEventGlobal(); }
    int GemsFor(int amount) {
        auto& stats = everything.container.Get<GameStats>();
        const int before = stats.HardBalance().Get();
        GemsReward(amount, GemRewardSource::shop).ApplyImmediate(everything.container.Get<RewardEvents>(), {});
        return stats.HardBalance().Get() - before;
    }
    void Go() {
        ScreenButton& button = HomeScreen().Button("WharfStreet");
        button.Owner().SetActive(true);
        park.Run(0.1); // it gets its place
        button.Click();
        button.Click(); // a hasty finger
        park.Run(1);
        if (!Street()) throw std::logic_error("nobody came to Wharf Street");
    }
    void Return() {
        City().Exited.Raise(); // whatever a lesson says
        City().Exited.Raise();
        park.Run(1);
    }
};

} // namespace

TEST(MetaController, TheParkEarnsOnUnseenAndAllIsBackAfterwards) {
    StreetVisitor stays, goes;
    goes.Go();
    ASSERT_TRUE(goes.Street() && goes.City().IsOpened.Get());
    EXPECT_FALSE(goes.HomeScreen().IsOpened.Get());
    EXPECT_EQ(goes.GemsFor(5), 5);
    EXPECT_TRUE(goes.IsQueueHeld());
    goes.park.Run(20);
    goes.Return();
    stays.park.Run(22.1);
    EXPECT_EQ(goes.Money(), stays.Money());
    EXPECT_TRUE(goes.HomeScreen().IsOpened.Get());
    EXPECT_FALSE(goes.City().IsOpened.Get());
    EXPECT_FALSE(goes.IsQueueHeld());
    EXPECT_EQ(goes.GemsFor(5), 5);
}

TEST(MetaController, ManyVisitsLeaveNothingBehind) {
    StreetVisitor player;
    player.Go();
    const Scene* const street = player.Street();
    const auto comeAgain = [&player](int times) {
        for (int i = 0; i < times; ++i) {
            player.Return();
            player.Go();
        }
    };
    comeAgain(5); // by then a lesson has shown its arrow, which stays for the next one
    const std::size_t things = player.Things();
    comeAgain(20);
    EXPECT_EQ(player.Street(), street) << "loaded once";
    EXPECT_EQ(player.Things(), things);
    EXPECT_EQ(player.GemsFor(5), 5);
}
