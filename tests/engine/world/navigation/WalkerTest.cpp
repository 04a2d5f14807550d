/*
 * Sends a walker over a small lawn and measures where it goes and how long it takes. Grounds count
 * for the navigation while they are active. Setting a destination finds the way at once, and steps
 * of the scenes then carry the walker along until it has no path left. The last test asks a
 * NavMesh for a way directly, without a scene.
 */
#include "engine/world/navigation/Walker.h"

#include <gtest/gtest.h>

#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"
#include "engine/world/navigation/Ground.h"
#include "engine/world/navigation/NavMesh.h"

namespace {

// A lawn of 40 x 40 units with a wall across it that leaves a gap at its right end.
struct WalkerTest : testing::Test {
    Clock clock;
    PhaseList phases;
    Container process;
    Scenes scenes{clock, phases, process};
    // The clock is bound before the scene is added, and inside the initialiser because a reference
    // has to be set here.
    Scene& scene = (process.Bind(clock), scenes.Add("Park"));
    Walker* walker = nullptr;

    WalkerTest() {
        scene.container.Make<Navigation>();
        AddGround<Walkable>({0, 0, 0}, {40, 40});
        // Covers x from -20 to 12 and z from -1 to 1, which leaves a gap 8 wide.
        AddGround<Obstacle>({-4, 0, 0}, {32, 2});
        Object& person = scene.Root().AddChild("Person");
        person.SetPosition({-10, 0, -10});
        walker = &person.Add<Walker>();
    }
    template <class T>
    void AddGround(Vec3 place, Vec2 size) {
        // Starts switched off, so that the ground comes on with its place and size already set.
        Object& ground = scene.Root().AddChild("Ground", false);
        ground.SetPosition(place);
        ground.Add<T>()._size = size;
        ground.SetActive(true);
    }
    Vec3 At() const { return walker->Owner().Position(); }
    float WalkTo(Vec3 place) { // seconds
        walker->SetDestination(place);
        int steps = 0;
        for (; walker->HasPath() && steps < 6000; ++steps) {
            scenes.Step();
            EXPECT_FALSE(std::abs(At().z) < 1 && At().x < 12) << "it walks through the wall";
            EXPECT_NEAR(At().y, 0, 0.01);
        }
        return static_cast<float>(steps) / Clock::StepsPerSecond;
    }
};

TEST_F(WalkerTest, WalksRoundTheWallAtItsSpeed) {
    const float time = WalkTo({-10, 0, 10});
    EXPECT_LT(glm::distance(At(), Vec3(-10, 0, 10)), 0.01f);
    // The shortest way for somebody without width: 22 across and 9 along to the corner of the
    // wall, 2 past its end and the same back, about 49.5 units or 16.5 seconds at 3 units a
    // second.
    const float way = 2 * std::hypot(22.f, 9.f) + 2;
    EXPECT_GT(time, way / 3);
    EXPECT_LT(time, way / 3 + 2); // it doesn't scrape along the wall
    EXPECT_EQ(walker->RemainingDistance(), 0);
}

TEST_F(WalkerTest, GoesAsNearAsItCanToWhatStandsInTheWay) {
    WalkTo({-10, 0, -0.5f});
    EXPECT_NEAR(At().z, -1 - NavMesh::PersonRadius, 0.3);
    WalkTo({-10, 0, 300});
    EXPECT_FALSE(walker->HasPath());
}

TEST_F(WalkerTest, SwitchedOffItLetsGoAndOnAgainItGoesOnFromThere) {
    walker->SetDestination({10, 0, -10});
    for (int i = 0; i < 30; ++i) scenes.Step();
    EXPECT_GT(At().x, -10);
    EXPECT_NEAR(ForwardOf(walker->Owner().Rotation()).x, 1, 0.01);
    walker->SetEnabled(false);
    // While it is off, others may put it anywhere, even into the air. The old way is dropped and
    // the next one starts here.
    walker->Owner().SetPosition({5, 1, 12});
    scenes.Step();
    EXPECT_EQ(At(), Vec3(5, 1, 12));
    walker->SetEnabled(true);
    EXPECT_FALSE(walker->HasPath());
    walker->SetDestination({5, 0, 14});
    while (walker->HasPath()) scenes.Step();
    EXPECT_LT(glm::distance(At(), Vec3(5, 0, 14)), 0.01f);
}

TEST_F(WalkerTest, StaysWhenTheGroundIsGone) {
    WalkTo({10, 0, -10});
    for (const auto& ground : scene.Root().Children())
        if (ground->name == "Ground") ground->SetActive(false);
    walker->SetDestination({-10, 0, -10});
    EXPECT_FALSE(walker->HasPath());
}

TEST(NavMeshTest, ClimbsWhatIsASlopeAndRoundsAnyOutline) {
    // An L of ground, and a ramp up to a deck 2 units high.
    const std::vector<NavMesh::Outline> ground{
        {{0, 0, 0}, {0, 0, 20}, {5, 0, 20}, {5, 0, 5}, {20, 0, 5}, {20, 0, 0}},
        {{15, 0, 5}, {15, 2, 12}, {18, 2, 12}, {18, 0, 5}},
        {{12, 2, 12}, {12, 2, 18}, {20, 2, 18}, {20, 2, 12}},
    };
    const NavMesh mesh(ground, {});
    std::vector<Vec3> way;
    mesh.FindWay({2, 0, 18}, {13, 2, 17}, way);
    // Stops here without a way, since back() needs at least one corner.
    ASSERT_GT(way.size(), 3u);
    EXPECT_LT(glm::distance(way.back(), Vec3(13, 2, 17)), 0.1f);
    for (const Vec3 corner : way) {
        // The ramp climbs 2 over the 7 units from z 5 to 12, so at 8.5 the height is 1.
        if (corner.z > 6 && corner.z < 11 && corner.x > 10) EXPECT_NEAR(corner.y, (corner.z - 5) / 7 * 2, 0.15);
        // Between the arm of the L and the deck there is nothing to walk on.
        EXPECT_FALSE(corner.x > 5 && corner.x < 11.5 && corner.z > 5);
    }
}

} // namespace
