/*
 * Checks how guests are spread over the counters and how fast they walk. Counters are built by
 * hand with a movement module that skips the walking, so each arrival is reported at once and
 * leaves the letter of its counter in a string. That string then shows the order in which the
 * places were given out.
 */
#include <gmock/gmock.h>

#include "candyshop/SweetBay.h"
#include "candyshop/arriving/EventReceptionVisitorMovementModule.h"
#include "candyshop/stations/EventReceptionBuilding.h"
#include "economy/speed/MSpeed.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/visitors/VisitorInfo.h"

namespace {

struct AtOnce : EventReceptionVisitorMovementModule { // nobody has to walk
    void AddVisitorMoveIn(VisitorInfo& visitor, Object&) override { VisitorArrived.Raise(&visitor); }
    // The place is freed before the visitor is hidden, and both happen within the call.
    void AddVisitorMoveOut(VisitorInfo& visitor, int place) override {
        PlaceFreed.Raise(place);
        HideVisitor(visitor);
    }
};

struct SEventVisitorTest : testing::Test, SweetBay {
    std::string came; // a letter for each guest: the counter it went to
    std::vector<std::pair<EventReceptionBuilding*, VisitorInfo*>> there;
    Subscriptions following;

    SEventVisitorTest() { GoThere(); }
    // The child is created switched off and activated only when priority, places and module are
    // all set, so that nothing starts with half of them. The object itself serves as every point,
    // because nobody walks there.
    void Open(const std::string& name, int priority, int places) {
        Object& object = Get<MGame>().LevelNow().Owner().AddChild(name, false);
        auto& module = object.Add<AtOnce>();
        module._priority = priority;
        auto& counter = object.Add<EventReceptionBuilding>();
        counter._maxVisitorsAmount = places;
        counter._visitorPoints.assign(static_cast<std::size_t>(places), object);
        counter._employeePoints = counter._visitorPoints;
        counter._movementModule = module;
        // The name is captured by value, since the parameter is gone by the time a guest arrives.
        following.Add(counter.VisitorArrived.Subscribe([this, name, &counter](VisitorInfo* visitor) {
            came += name;
            there.push_back({&counter, visitor});
        }));
        object.SetActive(true);
        Pass(0.1);
    }
    void Invite(int more) {
        Stats().VisitorAmount.Set(Stats().VisitorAmount.Get() + more);
        Pass(20); // they come one after the other
    }
};

} // namespace

TEST_F(SEventVisitorTest, TheBestCounterWithRoomIsTheEmptiest) {
    Open("A", 20, 3);
    Open("B", 20, 3);
    Open("C", 50, 1);
    Invite(6);
    // C has the highest priority but a single place, so it takes the first guest. A and B are
    // equal, and the one with fewer guests comes next: A, B, A, B, and the last place goes to A.
    EXPECT_EQ(came, "CABABA");
}

TEST_F(SEventVisitorTest, WhoFindsNoPlaceTakesTheNextFreeOne) {
    Open("A", 20, 2);
    Invite(2 + 4 + 2); // the bridge has four places
    ASSERT_EQ(came, "AA");
    const auto [counter, visitor] = there.front();
    // One place becomes free, and the next guest has to take it within 0.1, too short for a
    // newcomer.
    counter->MoveVisitorOut(*visitor);
    Pass(0.1);
    EXPECT_EQ(came, "AAA") << "at once: it is here already";
    Pass(20);
    EXPECT_EQ(counter->VisitorsAmount(), 2);
}

TEST_F(SEventVisitorTest, AllWalkFasterTogether) {
    Open("A", 20, 3);
    Invite(2);
    // The boost is set after the guests have come, so it must reach those who are already there.
    Get<MSpeed>().AdBoost.Set(2);
    for (const VisitorInfo* visitor : Infos<VisitorInfo>())
        EXPECT_EQ(visitor->CharacterInfo->WalkableComponent->SpeedMultiplier.Get(),
                  2 * Stats().VisitorSpeedMultiplier.Get());
}
