/*
 * Covers spots that wear out after a number of uses: an archery target that collects arrows, and a
 * sword in a stone. OpenPark builds one such spot, dresses it for its type and begins to watch the
 * visits. For each visitor Watch records the time between arriving and moving on in lengths. The
 * tests wait for the spot to become dirty or clean and check the props in between.
 */
#include <gtest/gtest.h>

#include "engine/frame/Random.h"
#include "park/archery/ArcheryStationInfo.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/selfservice/LimitedUsesStationInfo.h"
#include "park/swords/SwordStationInfo.h"
#include "support/TestPark.h"

namespace {

struct PlaySpotsTest : testing::Test, TestPark {
    LimitedUsesStationInfo* uses = nullptr;
    ArcheryStationInfo* target = nullptr;
    SwordStationInfo* stone = nullptr;
    std::vector<double> lengths; // of the visits, without the way there
    Subscriptions watching;

    void OpenPark(StationType type, int capacity) {
        stats.VisitorAmount.Set(6);
        config._stationSequence.push_back(type);
        config.LevelChains = {LevelChain{{type}}};
        for (auto& upgrades : config._buildingsUpgradesConfig)
            if (upgrades.StationType == type) upgrades.Config._processingDuration = 30; // until it is clean
        Build({.type = StationType::Reception, .at = {0, 0, -20}});
        BuildingInfo& building =
            Build({.type = type, .isServed = false, .isRepeatable = false, .spot = [&](auto& spot) {
                       Object& place = spot.Owner();
                       place.template Add<LimitedUsesStationInfo>().UsesCapacity = capacity;
                       // Any type other than Archery gets the stone, so a new kind of spot needs
                       // its own branch here.
                       type == StationType::Archery ? AddTarget(place) : AddStone(place);
                   }});
        // The component is added by the callback while Build runs, so it can be looked up only
        // afterwards.
        uses = building.Owner().FindBelow<LimitedUsesStationInfo>();
        Open();
        watching.Add(uses->StartVisitorProcessing.Subscribe([this](VisitorInfo* visitor) { Watch(*visitor); }));
    }
    void AddTarget(Object& place) {
        target = &place.Add<ArcheryStationInfo>();
        target->Arrow = {&Get<Templates>().Get("levels/spots/Arrow")};
        target->TargetCenter = target->Target = place.AddChild("Target");
        target->Bow = &place.AddChild("Bow");
    }
    void AddStone(Object& place) {
        stone = &place.Add<SwordStationInfo>();
        stone->Sword = &place.AddChild("Sword");
        stone->SwordHandle = &stone->Sword->AddChild("Handle");
        stone->VisitorStandPoint = place;
    }
    void Watch(VisitorInfo& visitor) {
        const CharacterInfo& character = *visitor.CharacterInfo;
        // The clock starts when the visitor reaches the point, and only then is the departure
        // subscribed to, so an earlier move to a station is not taken for the end of this visit.
        watching.Add(character.WalkableComponent->OnPointReached.SubscribeOnce([this, &character] {
            const double reached = Now();
            watching.Add(character.MoveToNextStation.SubscribeOnce(
                [this, reached](StationType) { lengths.push_back(Now() - reached); }));
        }));
    }
};

TEST_F(PlaySpotsTest, ArrowsStayInTheTargetUntilItIsCleaned) {
    OpenPark(StationType::Archery, 3);
    ASSERT_GE(Until([&] { return uses->IsDirty().Get(); }), 0);
    // Three visits with three arrows each; the wait for 3 arrows further down is for the first
    // visit after cleaning.
    EXPECT_EQ(target->Arrows.size(), 9);
    for (const double length : lengths) EXPECT_NEAR(length, 9.5, 6 * Step);
    for (const PooledBehaviour* arrow : target->Arrows)
        EXPECT_LE(glm::length(arrow->Owner().LocalPosition()), target->TargetRadius + 0.001f);
    ASSERT_GE(Until([&] { return !uses->IsDirty().Get(); }), 0);
    EXPECT_TRUE(target->Arrows.empty());
    ASSERT_GE(Until([&] { return target->Arrows.size() == 3; }), 0) << "it doesn't go on";
}

struct PullCase {
    double draw;
    bool pullsItOut;
};
struct PullCases : PlaySpotsTest, testing::WithParamInterface<PullCase> {};

TEST_P(PullCases, TheLuckyPullTheSwordOutForAWhile) {
    // The draw is scripted before the park opens, so the first pull already uses it.
    process->random.Script("SwordPull", {GetParam().draw});
    // The capacity is far above the one visit watched here, so wear plays no part.
    OpenPark(StationType::Swords, 100);
    bool wasOut = false;
    ASSERT_GE(Until([&] {
                  // The sword is out only for a part of the visit, so having seen it under another
                  // parent once has to be remembered.
                  wasOut |= stone->Sword->Parent() != &stone->Owner();
                  return !lengths.empty();
              }),
              0);
    EXPECT_EQ(wasOut, GetParam().pullsItOut);
    EXPECT_EQ(stone->Sword->Parent(), &stone->Owner());
    EXPECT_NEAR(lengths[0], 10.3, 6 * Step);
}
// The two draws lie on either side of the limit: 0.105 still pulls the sword out, 0.115 no longer
// does.
INSTANTIATE_TEST_SUITE_P(, PullCases, testing::Values(PullCase{0.105, true}, PullCase{0.115, false}));

TEST_F(PlaySpotsTest, TheLastVisitorTakesTheHandleAlongUntilTheSwordIsMended) {
    // With a capacity of 1 the first visitor is also the last before the spot is dirty.
    OpenPark(StationType::Swords, 1);
    ASSERT_GE(Until([&] { return uses->IsDirty().Get(); }), 0);
    EXPECT_NE(stone->SwordHandle->Parent(), stone->Sword);
    // The visit has to be recorded by the time the spot is dirty, otherwise at throws.
    EXPECT_NEAR(lengths.at(0), 10.3, 6 * Step);
    // The handle has to vanish first, so that finding it active under the sword at the end proves
    // it was brought back.
    ASSERT_GE(Until([&] { return !stone->SwordHandle->IsActive(); }), 0) << "it doesn't go home with its visitor";
    ASSERT_GE(Until([&] { return !uses->IsDirty().Get(); }), 0);
    EXPECT_EQ(stone->SwordHandle->Parent(), stone->Sword);
    EXPECT_TRUE(stone->SwordHandle->IsActive());
}

} // namespace
