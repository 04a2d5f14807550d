/*
 * Opens a small park with one building where guests serve themselves and checks how long a stay
 * takes, when a used-up spot admits guests again and how a tan is undone. OpenPark must come first
 * in a test, since it fills uses, the component whose StartVisitorProcessing event tells the tests
 * that a guest was let in. From that event the handlers get the visitor and hook up whatever they
 * need to watch next. Time passes only through Pass and Until; a result of Until below 0 is taken
 * as a condition that was not met.
 */
#include <gtest/gtest.h>

#include "economy/speed/MSpeed.h"
#include "engine/world/models/Figure.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/jacuzzi/JacuzziStationInfo.h"
#include "park/selfservice/LimitedUsesStationInfo.h"
#include "park/sunbeds/SunbedStationInfo.h"
#include "park/tanning/TanningStationInfo.h"
#include "park/yoga/YogaStationInfo.h"
#include "support/TestPark.h"

namespace {

struct SelfServiceTest : testing::Test, TestPark {
    BuildingInfo* building = nullptr;
    LimitedUsesStationInfo* uses = nullptr;

    SelfServiceTest() { stats.VisitorAmount.Set(6); }

    // The sequence and the level chain name the type before anything is built. The default
    // capacity of 100 keeps cleaning out of the tests that run for one or two stays; a test about
    // dirt passes a small one.
    void OpenPark(StationType type, float duration, int capacity = 100) {
        config._stationSequence.push_back(type);
        config.LevelChains = {LevelChain{{type}}};
        Build({.type = StationType::Reception, .at = {0, 0, -20}});
        // The callback copies what it captures and equips the spot with the use counter and with
        // the component of its kind.
        building = &Build({.type = type, .isServed = false, .isRepeatable = false, .spot = [=](StationInfo& spot) {
                               Object& place = spot.Owner();
                               place.Add<LimitedUsesStationInfo>().UsesCapacity = capacity;
                               if (type == StationType::Yoga) {
                                   YogaStationInfo& mat = place.Add<YogaStationInfo>();
                                   mat.YogaSitPoint = place;
                                   mat.VisitorProcessingDuration = duration;
                               } else if (type == StationType::Tanning) {
                                   TanningStationInfo& booth = place.Add<TanningStationInfo>();
                                   // The points of a spot are the spot's own object, so no
                                   // distance between them adds to a stay.
                                   booth.VisitorStandPoint = booth.Booth = place;
                                   booth.VisitorProcessingDuration = duration;
                                   booth.TannedMaterial = Color(0.5);
                               } else if (type == StationType::Sunbeds) {
                                   SunbedStationInfo& sunbed = place.Add<SunbedStationInfo>();
                                   sunbed.SunbedSitPoint = sunbed.SunbedVisitorPoint = sunbed.VisitorGetUpPoint = place;
                                   sunbed.VisitorProcessingDuration = duration;
                               } else {
                                   // Whatever is not named above ends up as a jacuzzi, so a
                                   // further kind needs a branch of its own before this one.
                                   JacuzziStationInfo& jacuzzi = place.Add<JacuzziStationInfo>();
                                   jacuzzi.JacuzziVisitorPoint = jacuzzi.VisitorGetUpPoint = place;
                                   jacuzzi.VisitorProcessingDuration = duration;
                               }
                           }});
        // This relies on Build having run the spot callback already; otherwise there would be
        // nothing to find and uses would stay null.
        uses = building->Owner().FindBelow<LimitedUsesStationInfo>();
        Open();
    }
};

struct VisitCase {
    StationType type;
    float duration;
    bool isPopular;
    float gameSpeed;
    // Counted from the moment the visitor reaches its point until it is sent on to the next
    // station.
    double seconds;
};
struct VisitCases : SelfServiceTest, testing::WithParamInterface<VisitCase> {};

TEST_P(VisitCases, TakesItsTimeAtAnySpeedOfTheGame) {
    const VisitCase& expected = GetParam();
    Get<MSpeed>().BoosterBoost.Set(expected.gameSpeed);
    OpenPark(expected.type, expected.duration);
    Pass(0.1);
    stats.Station(expected.type).IsPopular = expected.isPopular; // from now on
    double reached = 0, left = 0;
    Subscriptions watching;
    // Only the first visitor is timed. Its own events are subscribed to here, while it is still on
    // its way, because reached would stay 0 if its arrival had passed already. The list outlives
    // the handler and so keeps the inner subscriptions alive.
    watching.Add(uses->StartVisitorProcessing.SubscribeOnce([&](VisitorInfo* visitor) {
        const CharacterInfo& character = *visitor->CharacterInfo;
        watching.Add(character.WalkableComponent->OnPointReached.SubscribeOnce([&] { reached = Now(); }));
        watching.Add(character.MoveToNextStation.SubscribeOnce([&](StationType) { left = Now(); }));
    }));
    ASSERT_GE(Until([&] { return left > 0; }), 0) << "nobody left it again";
    EXPECT_NEAR(left - reached, expected.seconds, 5 * Step);
}
// A popular station halves the duration but not the fixed rest: sunbeds take 10 + 2.4 = 12.4 s or
// 5 + 2.4 = 7.4 s, a jacuzzi 20 + 1.7 = 21.7 s or 10 + 1.7 = 11.7 s. The speed of the game changes
// nothing, as the first and the third case differ in it alone.
INSTANTIATE_TEST_SUITE_P(, VisitCases,
                         testing::Values(VisitCase{StationType::Sunbeds, 10, false, 1, 12.4},
                                         VisitCase{StationType::Sunbeds, 10, true, 1, 7.4},
                                         VisitCase{StationType::Sunbeds, 10, false, 2, 12.4},
                                         VisitCase{StationType::Yoga, 10, false, 1, 12.4},
                                         VisitCase{StationType::Yoga, 10, true, 2, 7.4},
                                         VisitCase{StationType::Tanning, 10, false, 2, 12.1},
                                         VisitCase{StationType::Jacuzzi, 20, false, 1, 21.7},
                                         VisitCase{StationType::Jacuzzi, 20, true, 1, 11.7}));

TEST_F(SelfServiceTest, ADirtySpotAdmitsNobodyUntilItWasCleaned) {
    OpenPark(StationType::Sunbeds, 1, 3);
    int admitted = 0;
    Subscriptions watching;
    watching.Add(uses->StartVisitorProcessing.Subscribe([&](VisitorInfo*) { ++admitted; }));
    StationInfo& spot = *uses->StationInfo;
    ASSERT_GE(Until([&] { return uses->IsDirty().Get(); }), 0);
    EXPECT_EQ(admitted, 3);
    EXPECT_TRUE(spot.NeedService.Get());
    // Until gives the seconds it waited, so this also checks that cleaning takes about 4 s; one
    // step is allowed for rounding.
    ASSERT_GE(Until([&] { return !uses->IsDirty().Get(); }), 4 - Step) << "cleaned before the employee was done";
    EXPECT_FALSE(spot.NeedService.Get());
    // A fourth visitor may slip in during the very step in which the spot becomes clean, but not
    // more than that one.
    EXPECT_LE(admitted, 4);
    // With three uses per cleaning, 7 is 3 + 3 + 1, so the last one is admitted only after a
    // second cleaning.
    ASSERT_GE(Until([&] { return admitted == 7; }), 0) << "it doesn't go on";
}

TEST_F(SelfServiceTest, AVisitorKeepsItsTanUntilItIsBackInThePool) {
    OpenPark(StationType::Tanning, 1);
    VisitorInfo* visitor = nullptr;
    const Subscription watching = uses->StartVisitorProcessing.SubscribeOnce([&](VisitorInfo* who) { visitor = who; });
    ASSERT_GE(Until([&] { return visitor; }), 0);
    const auto skin = [&] { return visitor->Owner().FindBelow<Figure>()->_colors.at("skin"); };
    // A copy, taken as soon as the visitor is let in. Read any later, it might hold the tanned
    // colour already.
    const Color pale = skin();
    // The count goes to 1 when the first use is complete, and by then the skin has to be darkened.
    ASSERT_GE(Until([&] { return uses->UsesAmount.Get() == 1; }), 0);
    EXPECT_EQ(skin(), pale * Color(0.5));
    // Resets the visitor by hand as the pool would, so the test needn't wait until it has left the
    // park.
    for (IPoolResetable* part : visitor->Owner().FindAllBelow<IPoolResetable>()) part->PoolReset();
    EXPECT_EQ(skin(), pale);
}

} // namespace
