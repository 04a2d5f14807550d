/*
 * Checks how swimming tubes go round between racks, visitors, the dirty pile and the employees who
 * carry them back. TubesTest builds the racks, the pile and a slide whose riders leave their tubes
 * at that pile. CarryingTest opens a park with a single rack and plays the visitors itself, by
 * registering tubes and setting their states, to see when an employee is called and with how many
 * tubes he goes off. The last test lets real visitors and employees run for twenty minutes and
 * counts the tubes every second.
 */
#include <gtest/gtest.h>

#include <set>

#include "park/characters/CharacterInfo.h"
#include "park/characters/CharacterTubeInfo.h"
#include "park/characters/EmployeeTubeInfo.h"
#include "park/characters/Tube.h"
#include "park/employees/UnpackingInfo.h"
#include "park/income/SlideIncomeInfo.h"
#include "park/slides/SlideStationInfo.h"
#include "park/tubes/TubeBuildingInfo.h"
#include "park/tubes/TubeStationInfo.h"
#include "support/TestPark.h"

namespace {

struct TubesTest : testing::Test, TestPark {
    static Object& Child(Object& parent, const char* name, Vec3 at) {
        Object& child = parent.AddChild(name);
        child.SetLocalPosition(at);
        return child;
    }
    // Gives a spot three slots, one unit apart, each with a tube on it. NewTubeParents and
    // _initialTubes are filled in the same order, so slot i belongs to tube i.
    static void MakeRack(StationInfo& spot) {
        Object& place = spot.Owner();
        TubeStationInfo& rack = place.Add<TubeStationInfo>();
        rack.NewTubesEmployeePoint = Child(place, "Filling", {0, 0, 2});
        for (int i = 0; i < 3; ++i) {
            Object& slot = Child(place, "Slot", {static_cast<float>(i), 1, 0});
            rack.NewTubeParents.push_back(slot);
            rack._initialTubes.push_back(slot.AddChild("Tube").Add<Tube>());
        }
    }
    // Each rack brings three tubes, so one rack makes 3 and two make 6, the total that the long
    // test counts on. The pile is a child of the building and is shared by its racks.
    TubeBuildingInfo& BuildRacks(int racks) {
        config._stationSequence.push_back(StationType::Tubes);
        Object& building = Build({.type = StationType::Tubes,
                                  .level = racks == 1 ? 1 : 10,
                                  .spots = racks,
                                  .at = {20, 0, 0},
                                  .isServed = false,
                                  .isRepeatable = false,
                                  .spot = MakeRack})
                               .Owner();
        TubeBuildingInfo& tubes = building.Add<TubeBuildingInfo>();
        tubes._dirtyParent = Child(building, "Pile", {0, 0, 5});
        return tubes;
    }
    // A ride of 10 units; whoever has a tube leaves it at the pile.
    void BuildSlide(const TubeBuildingInfo& tubes) {
        Build({.type = StationType::Slide, .spots = 2, .earns = false, .spot = [&](StationInfo& spot) {
                   Object& place = spot.Owner();
                   place.Add<SlideIncomeInfo>();
                   SlideStationInfo& slide = place.Add<SlideStationInfo>();
                   BezierPath& path = place.AddChild("Path").Add<BezierPath>();
                   path._points = {{0, 0, 0}, {0, 0, 10}};
                   slide.TubePath.resize(1);
                   slide.TubePath[0].Path = path;
                   slide.TubePath[0].Trigger = PathTriggerType::Slide;
                   // Assigned after TubePath is filled, so visitors with and without a tube take
                   // the same ride.
                   slide.NoTubePath = slide.TubePath;
                   slide.UsedTubesPoint = tubes._dirtyParent;
               }});
    }
};

struct CarryingTest : TubesTest {
    // Built as a member initializer, so the racks stand before the constructor body calls Open().
    TubeBuildingInfo& building = BuildRacks(1);
    TubeStationEmployeesManager* manager = nullptr;
    int calls = 0;
    std::vector<std::size_t> loads; // of those who went off
    Subscriptions watching;

    CarryingTest() {
        Open();
        // The manager is only read after the park has opened and run for a moment. The
        // subscriptions follow, so calls and loads count from here on.
        Pass(0.1);
        manager = &*building.EmployeesManager;
        watching.Add(manager->InvokedStation.NeedService.SubscribeChanges([this](bool) { ++calls; }));
        // The load is read inside the signal, while the tubes are still in the employee's hands;
        // later they would be back on the rack.
        watching.Add(manager->SentOff.Subscribe(
            [this](EmployeeInfo* employee) { loads.push_back(employee->EmployeeTubeInfo->TakenTubes.Count()); }));
    }
    Tube& TubeAt(std::size_t place) { return *building.Owner().FindAllBelow<Tube>()[place]; }
    EmployeeInfo& Employee() { return *Infos<EmployeeInfo>().front(); }
};

TEST_F(CarryingTest, AnEmployeeIsCalledForEveryTwoTubes) {
    // The first tube calls somebody, the second is left to the same employee, the third needs
    // another: 3 tubes at 2 each make 2 calls.
    for (std::size_t i = 0; i < 3; ++i) manager->RegisterIncomingTube(TubeAt(i), 10);
    EXPECT_EQ(calls, 2);
}

TEST_F(CarryingTest, WhoWaitsTakesAnotherTubeOnlyIfItIsNearlyThere) {
    // The tubes are expected 0.8 s apart in the first round and 1.2 s apart in the second. The
    // longest gap worth waiting for lies between the two, so the first load is 2 tubes, then 1.
    for (const auto& [second, expected] : {std::pair{10.8f, std::vector<std::size_t>{2}}, {11.2f, {1}}}) {
        loads.clear();
        // The second round needs a full rack again, so this also proves that the first one brought
        // both tubes back.
        ASSERT_EQ(building.Owner().FindBelow<TubeStationInfo>()->Tubes.Count(), 3u);
        std::array<Tube*, 2> tubes{};
        for (Tube*& tube : tubes) {
            TubeStationInfo& rack = *building.Owner().FindBelow<TubeStationInfo>();
            // Stands in for a visitor: the tube leaves the rack, is in use, and its rack goes into
            // StationQueue once for each tube taken.
            tube = &rack.Take();
            tube->State.Set(TubeState::Using);
            building.StationQueue.push_back(&rack);
        }
        manager->RegisterIncomingTube(*tubes[0], 10);
        manager->RegisterIncomingTube(*tubes[1], second);
        Pass(9); // it is at the pile by now
        tubes[0]->State.Set(TubeState::Dirty);
        // With 2 expected, 2 - 2 = 0 have gone, as the employee is waiting. With 1 expected, 2 - 1
        // = 1 has already gone with the first tube.
        EXPECT_EQ(loads.size(), 2 - expected[0]);
        Pass(0.1);
        tubes[1]->State.Set(TubeState::Dirty);
        Pass(60); // all is carried back
        EXPECT_EQ(loads[0], expected[0]) << "the second expected at " << second;
    }
}

TEST_F(CarryingTest, WhoFindsNothingToCarryIsFreeAgain) {
    // Calls for service though no tube was registered, so the employee arrives at an empty pile.
    // He must become free without ever being sent off.
    manager->InvokedStation.NeedService.Notify(true);
    ASSERT_TRUE(Employee().Busy);
    ASSERT_GE(Until([&] { return !Employee().Busy; }), 0);
    EXPECT_EQ(Employee().CharacterInfo->State.Get(), CharacterState::Sleeping);
    EXPECT_TRUE(loads.empty());
}

TEST_F(TubesTest, NoTubeIsEverLostOrDoubled) {
    // Twelve visitors share six tubes, so the racks run empty and the tubes have to come back for
    // the rides to go on.
    stats.VisitorAmount.Set(12);
    config.LevelChains = {LevelChain{{StationType::Tubes, StationType::Slide}}};
    Build({.type = StationType::Reception, .at = {0, 0, -20}});
    TubeBuildingInfo& building = BuildRacks(2);
    BuildSlide(building);
    int rides = 0;
    Open();
    Subscriptions watching;
    // A tube turns Dirty when its rider has left it, so each such change counts as one ride.
    for (const Tube* tube : building.Owner().FindAllBelow<Tube>())
        watching.Add(tube->State.SubscribeChanges([&](TubeState state) { rides += state == TubeState::Dirty; }));
    const auto racks = building.Owner().FindAllBelow<TubeStationInfo>();
    Pass(1);
    // Four rounds of 300 one-second passes make 20 minutes. Rides are compared round by round, so
    // a standstill that begins late is noticed too.
    for (int minute = 0; minute < 20; minute += 5) {
        const int before = rides;
        for (int second = 0; second < 300; ++second) {
            Pass(1);
            // A multiset keeps duplicates. A tube listed both on a rack and with a visitor makes
            // it larger than the set built from it below.
            std::multiset<const Tube*> found(building.DirtyTubes.begin(), building.DirtyTubes.end());
            for (const TubeStationInfo* rack : racks) found.insert(rack->Tubes.begin(), rack->Tubes.end());
            for (const VisitorInfo* visitor : Infos<VisitorInfo>())
                if (const Tube* tube = visitor->CharacterTubeInfo->Tube.Get()) found.insert(tube);
            for (const EmployeeInfo* employee : Infos<EmployeeInfo>())
                found.insert(employee->EmployeeTubeInfo->TakenTubes.begin(),
                             employee->EmployeeTubeInfo->TakenTubes.end());
            EXPECT_EQ(std::set(found.begin(), found.end()).size(), found.size()) << "one is in two places";
            // While a visitor is Processing, one tube is in none of the places searched above. If
            // 5 are found, exactly one visitor must be in that state to make 6.
            std::size_t beingTaken = 0;
            for (const VisitorInfo* visitor : Infos<VisitorInfo>())
                beingTaken += visitor->CharacterInfo->State.Get() == CharacterState::Processing;
            ASSERT_EQ(found.size() + beingTaken, 6u) << "after " << minute << " min " << second << " s";
        }
        EXPECT_GT(rides, before + 5) << "from minute " << minute;
    }
}

} // namespace
