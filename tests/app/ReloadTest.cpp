#include <gtest/gtest.h>
#include <malloc.h>

#include "app/Game.h"
#include "app/GrownPark.h"
#include "app/PassingProfile.h"
#include "app/SensiblePlayer.h"
#include "app/WayToSweetBay.h"
#include "app/WindowGuide.h"
#include "candyshop/event/MCandyShopEvent.h"
#include "core/scenes/MSceneLoader.h"
#include "core/scenes/SceneList.h"
#include "core/stats/LevelStats.h"
#include "engine/scene/Object.h"
#include "park/levels/Level.h"
#include "park/offline/OfflineIncomePopup.h"
#include "support/PassingFolder.h"
#include "ui/base/MUI.h"
#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

namespace {

std::size_t MemoryInUse() {
#if __has_feature(address_sanitizer)
    return __sanitizer_get_current_allocated_bytes();
#else
    return mallinfo2().uordblks;
#endif
}

std::size_t CountObjects(const Object& object) {
    std::size_t count = 1;
    for (const auto& child : object.Children()) count += CountObjects(*child);
    return count;
}

struct Size {
    std::size_t objects = 0, tasks = 0, routines = 0, memory = 0;

    explicit Size(Process& process) : tasks(process.scenes.tasks.Count()), memory(MemoryInUse()) {
        for (const auto& scene : process.scenes.All()) {
            objects += CountObjects(scene->Root());
            tasks += scene->tasks.Count();
            routines += scene->routines.Count();
        }
    }
};

} // namespace

// A subscription that stays behind keeps its memory, so that shows too.
TEST(Reload, TenParksInOneProcessLeaveNothingBehind) {
    const PassingFolder profile;
    Game game({.profile = profile.path, .seed = 1, .clock = WallClock::Read("2026-03-05 14:07:09 +00:00")});
    game.BeginInPark();
    const auto reload = [&game] {
        game.process.container.Get<MSceneLoader>().ReloadActivePark();
        for (int i = 0; i < 4 * Clock::StepsPerSecond; ++i) game.Step();
    };
    for (int i = 0; i < 2; ++i) reload(); // what is read once has been read then
    const Size first(game.process);
    for (int i = 0; i < 10; ++i) reload();
    const Size last(game.process);
    EXPECT_EQ(last.objects, first.objects);
    EXPECT_LE(last.tasks, first.tasks);
    EXPECT_EQ(last.routines, first.routines);
    EXPECT_NEAR(static_cast<double>(last.memory), static_cast<double>(first.memory), 200'000);
}

TEST(Reload, FiftyTimesToSweetBayAndHomeLeaveNothingBehind) {
    const PassingFolder profile;
    SaveArrival(profile.path, 1);
    Game game({.profile = profile.path, .seed = 1, .clock = WallClock::Read(FirstDayOfSweetBay)});
    game.BeginInPark();
    GoToSweetBay(game, Difficulty::Normal); // as soon as the event has begun
    const auto travel = [&game](SceneIndices to) {
        SensiblePlayer::FindPark(game)->container.Get<MCandyShopEvent>().Travel();
        for (int i = 0; i < 4 * Clock::StepsPerSecond; ++i) game.Step();
        ASSERT_EQ(game.process.container.Get<SceneList>().Active(), to);
    };
    const auto goThereAndBack = [&travel] {
        travel(SceneIndices::Event);
        travel(SceneIndices::Main);
    };
    travel(SceneIndices::Main);
    for (int i = 0; i < 2; ++i) goThereAndBack();
    Reactive<double>& money = game.process.container.Get<LevelStats>().Money;
    money.Set(12345);
    const Size first(game.process);
    for (int i = 0; i < 50; ++i) goThereAndBack();
    const Size last(game.process);
    EXPECT_EQ(money.Get(), 12345) << "the own park's is its own";
    // The guest star's candidates bring more or fewer lines; what stays behind would be there fifty times.
    EXPECT_NEAR(static_cast<double>(last.objects), static_cast<double>(first.objects), 49);
    EXPECT_LE(last.tasks, first.tasks);
    EXPECT_EQ(last.routines, first.routines);
    EXPECT_NEAR(static_cast<double>(last.memory), static_cast<double>(first.memory), 200'000);
}

TEST(Reload, TheNextParkOffersWhatTheLastOneOwed) {
    GrownPark park(1, 0);
    const auto isOffered = [&park] {
        for (int i = 0; i < 20 * Clock::StepsPerSecond; ++i) {
            const MUI& ui = park.CurrentLevel().In().container.Get<MUI>();
            if (ui.GetWindow<OfflineIncomePopup>().IsOpened.Get()) return true;
            WindowGuide::Leave(ui); // new zones take the screen first
            park.game->Step();
        }
        return false;
    };
    park.game->Pause();
    park.game->process.clock.Shift(std::chrono::hours(1));
    park.game->Resume();
    ASSERT_TRUE(isOffered());
    park.game->process.container.Get<MSceneLoader>().ReloadActivePark();
    park.Run(0.8); // the old one is gone
    EXPECT_TRUE(isOffered()) << "it was never taken";
}
