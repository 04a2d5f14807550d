#include <gtest/gtest.h>

#include "engine/motion/Animator.h"
#include "park/cannon/SCannonStation.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/income/SlideIncomeInfo.h"
#include "park/slides/SlideCannonTransporter.h"
#include "park/slides/SlideStationInfo.h"
#include "park/speech/EmojiOwnerInfo.h"
#include "park/trampoline/STrampolineStation.h"
#include "park/visitors/VisitorInfo.h"
#include "support/TestPark.h"

namespace {

// How the first who slides leaves the pool.
struct FirstSwimmer {
    VisitorInfo* visitor = nullptr;
    bool isSad = false, swims = false, goesOn = false;
    Subscriptions watching;

    explicit FirstSwimmer(const BuildingInfo& slide) {
        watching.Add(slide.Stations[0]->VisitorServed.SubscribeOnce([this](VisitorInfo* who) {
            visitor = who;
            watching.Add(who->HappySlideEmojiInfo->ShowSadEmoji.Subscribe([this] { isSad = true; }));
            watching.Add(who->CharacterInfo->MoveToNextStation.SubscribeOnce([this](StationType) {
                goesOn = true;
                swims = visitor->CharacterInfo->WalkableComponent->Swimming;
            }));
        }));
    }
};

struct SlidesTest : testing::Test, TestPark {
    static BezierPath& Line(Object& parent, Vec3 from, Vec3 to) {
        BezierPath& path = parent.AddChild("Path").Add<BezierPath>();
        path._points = {from, to};
        path._roundness = 0;
        return path;
    }
    static void LeadToCannon(StationInfo& spot) {
        auto& way = spot.Owner().Add<SlideCannonTransporter>();
        way._ladderPath.Path = Line(spot.Owner(), {23, 0, 0}, {23, 0, 2});
        way._toCannonPath.Path = Line(spot.Owner(), {23, 0, 0}, {25, 0, 0});
        auto& ride = *spot.Owner().Find<SlideStationInfo>();
        ride.UseCannonTransition = true;
        ride.SlideCannonTransporter = way;
    }
    static void MakeSlide(StationInfo& spot) {
        Object& place = spot.Owner();
        place.Add<SlideIncomeInfo>().SetIncome(5);
        SlideStationInfo& slide = place.Add<SlideStationInfo>();
        slide.NoTubePath.resize(2);
        slide.NoTubePath[0].Path = Line(place, {0, 0, 0}, {20, 0, 0});
        slide.NoTubePath[0].Trigger = PathTriggerType::Slide;
        slide.NoTubePath[1].Path = Line(place, {20, 0, 0}, {23, 0, 0});
        slide.NoTubePath[1].Trigger = PathTriggerType::Fall;
    }
};

struct SlideCases : SlidesTest, testing::WithParamInterface<std::pair<int, double>> {};

TEST_P(SlideCases, ARidePaysAtTheEndOfTheSlide) {
    const auto [level, seconds] = GetParam();
    for (auto& upgrades : config._buildingsUpgradesConfig) upgrades.Config._processingDuration = 3;
    config.LevelChains = {LevelChain{{StationType::Slide}}};
    Build({.type = StationType::Reception, .at = {0, 0, -20}, .earns = false});
    BuildingInfo& building = Build({.type = StationType::Slide, .level = level, .earns = false, .spot = MakeSlide});
    Open();
    double began = 0, goesOn = 0;
    Subscriptions watching;
    watching.Add(building.Stations[0]->VisitorServed.SubscribeOnce([&](VisitorInfo* visitor) {
        began = Now();
        watching.Add(visitor->CharacterInfo->MoveToNextStation.SubscribeOnce([&](StationType) { goesOn = Now(); }));
    }));
    ASSERT_GE(Until([&] { return stats.Money.Get() > 0; }), 0);
    EXPECT_NEAR(Now() - began, seconds, 0.005 + Step);
    EXPECT_EQ(stats.Money.Get(), 5);
    ASSERT_GE(Until([&] { return goesOn > 0; }), 0);
    EXPECT_NEAR(goesOn - began, seconds + 1, 0.005 + 2 * Step) << "the fall of 3 units takes its second";
}
INSTANTIATE_TEST_SUITE_P(, SlideCases, testing::Values(std::pair{1, 6.67}, std::pair{100, 3.57}));

TEST_F(SlidesTest, WhoJumpsOnATrampolineLandsAsTheRideEnds) {
    config.LevelChains = {LevelChain{{StationType::Slide}}};
    Build({.type = StationType::Reception, .at = {0, 0, -20}, .earns = false});
    BuildingInfo& building = Build({.type = StationType::Slide, .earns = false, .spot = [](StationInfo& spot) {
                                        MakeSlide(spot);
                                        auto& slide = *spot.Owner().Find<SlideStationInfo>();
                                        slide.NoTubePath[0].Trigger = PathTriggerType::Fly;
                                        spot.Owner().Add<TrampolineStationInfo>().SlideStationInfo = slide;
                                    }});
    Open();
    const Animator* body = nullptr;
    const Subscription watching = building.Stations[0]->VisitorServed.SubscribeOnce(
        [&](VisitorInfo* visitor) { body = visitor->Owner().FindBelow<Animator>(); });
    ASSERT_GE(Until([&] { return body; }), 0);
    Pass(0.2);
    EXPECT_EQ(body->State(), "Trampoline");
    const float rideTime = 20.f / 3, jumps = rideTime * body->Get("TrampolineSpeed") / 1.5f;
    EXPECT_NEAR(jumps, 4, 0.01f);
    ASSERT_GE(Until([&] { return stats.Money.Get() > 0; }), 0);
}

TEST_F(SlidesTest, SpeedThatIsBoughtIsFeltAtOnce) {
    config.LevelChains = {LevelChain{{StationType::Slide}}};
    Build({.type = StationType::Reception, .at = {0, 0, -20}, .earns = false});
    BuildingInfo& building = Build({.type = StationType::Slide, .earns = false, .spot = [](StationInfo& spot) {
                                        MakeSlide(spot);
                                        spot.Owner().Find<SlideStationInfo>()->NoTubePath[0].Trigger =
                                            PathTriggerType::Fly;
                                    }});
    Open();
    Pass(0.2);
    const auto& ride = building.Stations[0]->Owner().Find<SlideStationInfo>()->NoTubePath[0];
    const float before = ride.SpeedMultiplier;
    stats.VisitorSpeedMultiplier.Set(stats.VisitorSpeedMultiplier.Get() * 1.1f);
    EXPECT_FLOAT_EQ(ride.SpeedMultiplier, before * 1.1f);
}

TEST_F(SlidesTest, WhoIsShotFromACannonFliesLikeAHeroAndLandsLikeABall) {
    config.LevelChains = {LevelChain{{StationType::Slide}}};
    Build({.type = StationType::Reception, .at = {0, 0, -20}, .earns = false});
    BuildingInfo& building = Build({.type = StationType::Slide, .earns = false, .spot = [](StationInfo& spot) {
                                        MakeSlide(spot);
                                        auto& cannon = spot.Owner().Add<CannonStationInfo>();
                                        cannon._slideStationInfo = *spot.Owner().Find<SlideStationInfo>();
                                        cannon._startFlightDelay = 1;
                                        cannon._endFlightDelay = 2;
                                    }});
    Open();
    const Animator* body = nullptr;
    const Subscription watching = building.Stations[0]->VisitorServed.SubscribeOnce(
        [&](VisitorInfo* visitor) { body = visitor->Owner().FindBelow<Animator>(); });
    ASSERT_GE(Until([&] { return body; }), 0);
    Pass(0.9);
    EXPECT_EQ(body->State(), "Slide");
    Pass(0.2);
    EXPECT_EQ(body->State(), "DoSupermanPose");
    Pass(1);
    EXPECT_EQ(body->State(), "DoBombPose");
}

TEST_F(SlidesTest, WhoFindsNoCannonInThePoolIsSadAndLeaves) {
    for (const bool isBuilt : {false, true}) {
        SCOPED_TRACE(isBuilt);
        TestPark park;
        park.config.LevelChains = {LevelChain{{StationType::Slide}}};
        park.stats.Station(StationType::Cannon).UpgradedLevelNumber.Set(isBuilt);
        park.Build({.type = StationType::Reception, .at = {0, 0, -20}, .earns = false});
        const BuildingInfo& slide =
            park.Build({.type = StationType::Slide, .earns = false, .spot = [](StationInfo& spot) {
                            MakeSlide(spot);
                            LeadToCannon(spot);
                        }});
        park.Open();
        const FirstSwimmer first(slide);
        ASSERT_GE(park.Until([&] { return first.goesOn; }), 0);
        EXPECT_EQ(first.isSad, !isBuilt);
        EXPECT_EQ(first.swims, isBuilt);
        if (!isBuilt) EXPECT_GE(park.Until([&] { return !first.visitor->Owner().IsActive(); }), 0);
    }
}

TEST_F(SlidesTest, WhoSwamToTheCannonForNothingWalksOn) {
    config.LevelChains = {LevelChain{{StationType::Slide, StationType::Bar}}};
    Build({.type = StationType::Reception, .at = {0, 0, -20}, .earns = false});
    Build({.type = StationType::Bar, .at = {30, 0, 0}, .earns = false});
    Build({.type = StationType::Cannon, .at = {50, 0, 0}, .earns = false});
    const BuildingInfo& slide = Build({.type = StationType::Slide, .earns = false, .spot = [](StationInfo& spot) {
                                           MakeSlide(spot);
                                           LeadToCannon(spot);
                                       }});
    Open();
    const FirstSwimmer first(slide);
    ASSERT_GE(Until([&] { return first.goesOn; }), 0);
    EXPECT_TRUE(first.swims);
    Pass(0.1);
    EXPECT_FALSE(first.visitor->CharacterInfo->WalkableComponent->Swimming) << "on land";
    EXPECT_EQ(first.visitor->CurrentChainStep, 1);
}

} // namespace
