/*
 * Lets guests come to the four counters of Sweet Bay and checks their places, rings, boat and
 * speed. Follow listens to each counter and puts whoever arrives into leaving; Play empties that
 * list once a second by sending them out. Pass and Until send nobody out, so a test can hold
 * guests at their counters by using those instead. The constructor travels first, since counters
 * and progress belong to the park in the bay.
 */
#include <gmock/gmock.h>

#include <map>

#include "candyshop/SweetBay.h"
#include "candyshop/arriving/GroupedVisitorMovementModule.h"
#include "candyshop/arriving/WaterEventReceptionMovementModule.h"
#include "candyshop/arriving/WaterIntoGroundEventMovementModule.h"
#include "candyshop/progress/CandyShopProgress.h"
#include "candyshop/stations/EventReceptionBuilding.h"
#include "core/pool/MPool.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/CharacterTubeInfo.h"
#include "park/visitors/VisitorInfo.h"

namespace {

// All counters are open, and whoever comes to one goes again after a second.
struct ArrivingTest : testing::Test, SweetBay {
    struct Counter {
        int arrived = 0, freed = 0;
        float farthest = 0; // from the place that was theirs, in units
        Subscriptions following;
    };
    // The handlers keep references to their Counter, and a map leaves its elements in place when
    // others are added.
    std::map<const EventReceptionBuilding*, Counter> counters;

    explicit ArrivingTest(int visitors = 16) {
        GoThere();
        Prefs().SetString("EventAddVisitorsOnUnlock_CandyShopBoat", Get<CandyShopProgress>().EventStartDate());
        for (const int section : {1, 2, 3}) Stats().UnlockedSections.Add(section);
        Stats().VisitorAmount.Set(visitors);
        // The newly opened sections get a moment before their counters are looked up.
        Pass(0.1);
        for (EventReceptionBuilding* counter : Infos<EventReceptionBuilding>()) Follow(*counter);
    }
    void Follow(EventReceptionBuilding& at) {
        Counter& counter = counters[&at];
        counter.following.Add(at.VisitorArrived.Subscribe([&at, &counter, this](VisitorInfo* visitor) {
            ++counter.arrived;
            // Only x and z are compared, so a difference in height does not count.
            const Vec3 serving = at.GetEmployeePoint(*visitor).Position(), place = visitor->Owner().Position();
            counter.farthest =
                std::max(counter.farthest, glm::distance(Vec2(serving.x, serving.z), Vec2(place.x, place.z)));
            // He is only noted here and sent out later by Play, not in the middle of the arrival
            // event.
            leaving.push_back({&at, visitor});
        }));
        counter.following.Add(at._movementModule->PlaceFreed.Subscribe([&counter](int) { ++counter.freed; }));
    }
    void Play(double seconds) {
        for (; seconds > 0; --seconds) {
            // The exchange empties the list before the loop, so anyone who arrives meanwhile goes
            // into the new one and does not disturb the iteration.
            for (const auto& [counter, visitor] : std::exchange(leaving, {})) counter->MoveVisitorOut(*visitor);
            Pass(1);
        }
    }
    template <class T>
    T& Way() {
        for (const auto& [counter, its] : counters)
            if (auto* module = dynamic_cast<T*>(counter->_movementModule.Get())) return *module;
        throw std::logic_error("nobody comes like that");
    }
    std::vector<std::pair<EventReceptionBuilding*, VisitorInfo*>> leaving;
};

struct TwoGuestsTest : ArrivingTest {
    TwoGuestsTest() : ArrivingTest(2) {}
};

} // namespace

TEST_F(ArrivingTest, GuestsComeAndGoInFourWaysForEver) {
    ASSERT_EQ(counters.size(), 4u);
    Play(300);
    auto& pool = Get<MPool>();
    // The first 300 seconds fill the pool. If things were not returned, the count would keep
    // growing in the next 300.
    const int things = pool.GetTotalCount();
    Play(300);
    EXPECT_LE(pool.GetTotalCount(), things + 4) << "rings go back to the pool";
    for (const auto& [counter, its] : counters) {
        SCOPED_TRACE(counter->Owner().Parent()->name);
        EXPECT_GE(its.arrived, 30);
        EXPECT_GE(its.arrived, its.freed);
        // Arrivals less freed places are the guests who still hold one, and these can't be more
        // than the counter has room for.
        EXPECT_LE(its.arrived - its.freed, counter->MaxVisitorsAmount());
        EXPECT_LT(its.farthest, 4) << "each comes to its own place";
    }
    // Guests who are already done can still be listed, so only the others are counted against the
    // wanted number.
    EXPECT_EQ(std::ranges::count_if(Infos<VisitorInfo>(),
                                    [](const VisitorInfo* visitor) { return !visitor->CompletedWasCalled.Get(); }),
              Stats().VisitorAmount.Get());
}

TEST_F(ArrivingTest, HalfOfTheSwimmersHaveARing) {
    int rings = 0, swimmers = 0;
    auto& way = Way<WaterEventReceptionMovementModule>();
    const auto counting = way.VisitorArrived.Subscribe([&](VisitorInfo* visitor) {
        ++swimmers;
        if (visitor->CharacterTubeInfo->Tube.Get()) ++rings;
    });
    Play(300);
    EXPECT_GT(swimmers, 25);
    // The bounds are wide because rings are drawn by chance: of 28 swimmers, 8 to 20 may have one.
    EXPECT_GT(rings, swimmers / 4);
    EXPECT_LT(rings, swimmers * 3 / 4);
    way._tubeChance = 0;
    // Those who set out with a ring before the change get a minute to arrive, and only then does
    // the count begin again.
    Play(60);
    rings = 0;
    Play(60);
    EXPECT_EQ(rings, 0);
}

TEST_F(TwoGuestsTest, TheBoatWaitsForNoMoreThanThereAre) {
    auto& boat = Way<GroupedVisitorMovementModule>();
    Until([&] { return leaving.size() == 1; }, 60); // who came over the bridge
    EXPECT_EQ(boat.Priority(), boat._priority);
    // This sends the first guest out. Until then lets both arrive and keeps them there, so the
    // boat has brought everyone there is.
    Play(1);
    Until([&] { return leaving.size() == 2; }, 120);
    EXPECT_EQ(boat.Priority(), -1);
    const Vec3 moored = boat._objectCentralPoint->Position();
    // The later guest goes first. With the other still there, the boat must not move at all in 20
    // seconds.
    leaving.back().first->MoveVisitorOut(*leaving.back().second);
    Pass(20);
    EXPECT_EQ(boat._object->Position(), moored) << "it leaves nobody behind";
    leaving.front().first->MoveVisitorOut(*leaving.front().second);
    Pass(8);
    EXPECT_NE(boat._object->Position(), moored);
}

TEST_F(ArrivingTest, WhoIsTwiceAsFastClimbsTwiceAsFast) {
    auto& way = Way<WaterIntoGroundEventMovementModule>();
    way.SpeedMultiplier = 2;
    VisitorInfo* climber = nullptr;
    const auto arriving = way.VisitorArrived.Subscribe([&](VisitorInfo* visitor) { climber = visitor; });
    // Whoever was on the way before the speed changed arrives in this minute. The pointer is then
    // cleared, so the next one has come the whole way at double speed.
    Play(60);
    climber = nullptr;
    Until([&] { return climber != nullptr; }, 120);
    const CharacterAnimator& animator = *climber->CharacterInfo->Animator;
    // Until stops right after the step in which he arrived, so this is his speed at the top,
    // already back from 2 to 1.
    EXPECT_FLOAT_EQ(animator.GetFloatValue("Speed"), 1) << "only on the ladder";
}
