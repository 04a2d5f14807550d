/*
 * Looks for what stays behind when parks, the event and the street are entered and left many
 * times. Each of the long tests warms up first, takes a measure, repeats the journey and measures
 * again: objects, tasks, routines and bytes may differ only by what chance explains. The first two
 * compare a Size of the whole process, the third sets the player's game against a second one that
 * never travels. The last test checks the opposite, that an offer nobody took does outlive a
 * reload.
 */
#include <gtest/gtest.h>
#include <malloc.h>

#include "app/PassingProfile.h"
#include "app/WayToSweetBay.h"
#include "app/benchmarks/Benchmarks.h"
#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "app/player/WindowGuide.h"
#include "candyshop/event/MCandyShopEvent.h"
#include "core/scenes/MSceneLoader.h"
#include "core/scenes/SceneList.h"
#include "core/stats/LevelStats.h"
#include "engine/scene/Object.h"
#include "meta/StreetVisitor.h"
#include "meta/road/track/IdleRunningStageChunk.h"
#include "meta/road/window/IdleRunningScreen.h"
#include "meta/street/BossRunningController.h"
#include "park/levels/Level.h"
#include "park/offline/OfflineIncomePopup.h"
#include "support/PassingFolder.h"
#include "ui/base/MUI.h"
#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

namespace {

// Counts for the whole process, so two games can only be told apart by measuring before and after
// each one's turn. The address sanitizer puts its own allocator in place of malloc, and then that
// one has to be asked.
std::size_t MemoryInUse() {
#if __has_feature(address_sanitizer)
    return __sanitizer_get_current_allocated_bytes();
#else
    return mallinfo2().uordblks;
#endif
}

// Without the pieces of the road: chance says which ones come, and how many of each wait in the pool.
std::size_t CountObjects(const Object& object) {
    // Leaves out the chunk with all that hangs below it, since the children are not visited any
    // more.
    if (object.Find<IdleRunningStageChunk>()) return 0;
    std::size_t count = 1;
    for (const auto& child : object.Children()) count += CountObjects(*child);
    return count;
}

// A snapshot of the process: its own tasks, and the objects, tasks and routines of each scene
// added up. The memory is read before the loop over the scenes starts.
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
        // Four seconds of game time, so that the new park is loaded and the old one gone before
        // anything is counted.
        for (int i = 0; i < 4 * Clock::StepsPerSecond; ++i) game.Step();
    };
    for (int i = 0; i < 2; ++i) reload(); // what is read once has been read then
    const Size first(game.process);
    for (int i = 0; i < 10; ++i) reload();
    const Size last(game.process);
    EXPECT_EQ(last.objects, first.objects);
    // Fewer tasks are fine, as one may have run out since; only growth would be a leak.
    EXPECT_LE(last.tasks, first.tasks);
    EXPECT_EQ(last.routines, first.routines);
    // Over ten reloads this allows about 20,000 bytes for each.
    EXPECT_NEAR(static_cast<double>(last.memory), static_cast<double>(first.memory), 200'000);
}

TEST(Reload, FiftyTimesToSweetBayAndHomeLeaveNothingBehind) {
    const PassingFolder profile;
    SaveArrival(profile.path, 1);
    Game game({.profile = profile.path, .seed = 1, .clock = WallClock::Read(FirstDayOfSweetBay)});
    game.BeginInPark();
    GoToSweetBay(game, Difficulty::Normal); // as soon as the event has begun
    // Travel names no target, it goes to the other side from wherever the player is. The check of
    // the active scene therefore keeps the trips from getting out of step.
    const auto travel = [&game](SceneIndices to) {
        SensiblePlayer::FindPark(game)->container.Get<MCandyShopEvent>().Travel();
        for (int i = 0; i < 4 * Clock::StepsPerSecond; ++i) game.Step();
        ASSERT_EQ(game.process.container.Get<SceneList>().Active(), to);
    };
    const auto goThereAndBack = [&travel] {
        travel(SceneIndices::Event);
        travel(SceneIndices::Main);
    };
    // The game stands in the bay at this point, and a round trip has to begin at home.
    travel(SceneIndices::Main);
    for (int i = 0; i < 2; ++i) goThereAndBack();
    Reactive<double>& money = game.process.container.Get<LevelStats>().Money;
    // A marker set at home: if the event's money were written into the same place, it would not be
    // 12345 after the trips.
    money.Set(12345);
    const Size first(game.process);
    // One object left behind by each trip would add up to 50, one more than the 49 allowed below.
    for (int i = 0; i < 50; ++i) goThereAndBack();
    const Size last(game.process);
    EXPECT_EQ(money.Get(), 12345) << "the own park's is its own";
    // The guest star's candidates bring more or fewer lines; what stays behind would be there fifty times.
    EXPECT_NEAR(static_cast<double>(last.objects), static_cast<double>(first.objects), 49);
    EXPECT_LE(last.tasks, first.tasks);
    EXPECT_EQ(last.routines, first.routines);
    EXPECT_NEAR(static_cast<double>(last.memory), static_cast<double>(first.memory), 200'000);
}

// Beside a neighbour who stays at home: guests, offers and all that is new come to both.
TEST(Reload, AHundredTimesToWharfStreetAndHomeLeaveNothingBehind) {
    // Both parks are made with the same arguments, so what one of them gains by merely living on
    // can be subtracted from the other.
    const GrownPark his(1, 10), theirs(1, 10);
    const StreetVisitor player(*his.game), neighbour(*theirs.game);
    double memory = 0; // bytes that the player's game took and the neighbour's didn't
    // Adds to memory what the trip cost beyond ordinary life. If the player's game grows by 5,000
    // bytes and the neighbour's by 4,000 in the same game time, 1,000 are added. The two take
    // turns, because the count covers both games at once.
    const auto goThereAndBack = [&](const std::function<void()>& lookAround = [] {}) {
        const auto before = static_cast<double>(MemoryInUse());
        player.Go();
        Container& street = player.Street()->container;
        street.Get<BossRunningController>().GoToIdle();
        player.Pass(1);
        street.Get<BaseUI>().GetWindow<IdleRunningScreen>().CloseByButton();
        lookAround();
        player.Return();
        const auto after = static_cast<double>(MemoryInUse());
        neighbour.FreeScreen();
        // Brings the neighbour up to the player's game time; the comparison of their money at the
        // end rests on this as well.
        neighbour.Pass(player.everything.clock.GameTime() - neighbour.everything.clock.GameTime());
        memory += after - before - (static_cast<double>(MemoryInUse()) - after);
    };
    struct Visit {
        std::size_t objects = 0, tasks = 0, routines = 0;
        double step = 0; // seconds of work
    };
    // Counts the street while the player is in it, then times ten seconds of steps. A step for
    // which SecondsAlone yields no value is left out, and the median keeps a few slow ones from
    // deciding.
    const auto look = [&player](Visit& visit) {
        Scene& street = *player.Street();
        visit = {CountObjects(street.Root()), street.tasks.Count(), street.routines.Count()};
        std::vector<double> steps;
        for (int i = 0; i < 10 * Clock::StepsPerSecond; ++i)
            if (const auto alone = Benchmarks::SecondsAlone([&] { player.game.Step(); })) steps.push_back(*alone);
        visit.step = Benchmarks::Median(steps);
    };
    Visit second, last;
    goThereAndBack();
    // The second visit is the measure for the last, since the first one also loads the street.
    goThereAndBack([&] { look(second); });
    const Scene* const street = player.Street();
    // Forgets the first two visits with their loading. The 98 that follow may together cost
    // 200,000 bytes, about 2,000 each.
    memory = 0;
    for (int visit = 3; visit < 100; ++visit) goThereAndBack();
    goThereAndBack([&] { look(last); });

    EXPECT_EQ(player.Street(), street) << "loaded once";
    EXPECT_EQ(player.Money(), neighbour.Money());
    EXPECT_EQ(player.GemsFor(5), 5);
    EXPECT_NEAR(static_cast<double>(last.objects), static_cast<double>(second.objects), 60) << "the coins vary";
    EXPECT_LE(last.tasks, second.tasks); // the runner speaks now and then
    EXPECT_EQ(last.routines, second.routines);
    EXPECT_LT(last.step, 2 * second.step);
    EXPECT_LT(memory, 200'000);
}

TEST(Reload, TheNextParkOffersWhatTheLastOneOwed) {
    GrownPark park(1, 0);
    // Gives the popup up to 20 seconds to open and stops at the first sight of it, leaving it open
    // and untaken. The interface is fetched anew before each step, because a reload replaces the
    // park that owns it.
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
    // The hour passes between Pause and Resume, which makes it time away.
    park.game->process.clock.Shift(std::chrono::hours(1));
    park.game->Resume();
    ASSERT_TRUE(isOffered());
    park.game->process.container.Get<MSceneLoader>().ReloadActivePark();
    // Without this pause the popup still open in the old park could be taken for the new one's.
    park.Run(0.8); // the old one is gone
    EXPECT_TRUE(isOffered()) << "it was never taken";
}
