/*
 * Presses a floating pool toy and checks how it dips, drifts and gives way to swimmers. The
 * fixture opens the park, places the toy from its template and feeds it pointer moves from the
 * event phase for as long as finger holds a value. Press sets that value, lets time pass and
 * clears it again.
 */
#include <gtest/gtest.h>

#include <optional>

#include "engine/world/models/Figure.h"
#include "park/balls/DampenedObject.h"
#include "park/balls/GivesWay.h"
#include "park/balls/MovableObject.h"
#include "park/levels/Level.h"
#include "saves/PrefKeys.h"
#include "support/TestPark.h"

namespace {

struct PoolToy : testing::Test, TestPark {
    DampenedObject* toy = nullptr;
    std::optional<Vec3> finger; // beside the toy

    PoolToy() {
        Open();
        Object& place = process->templates.Instantiate("levels/spots/PoolToy", level->Owner());
        place.SetActive(true);
        toy = place.FindBelow<DampenedObject>();
        // The offset is added to where the toy is now, so the finger travels with it however far
        // it drifts.
        scene->phases.Add(Phase::Events, [this] {
            if (finger) EXPECT_TRUE(toy->OnPointerMove(toy->Owner().Position() + *finger));
        });
    }
    void Press(Vec3 besideIt, double seconds) {
        toy->OnPointerDown();
        finger = besideIt;
        Pass(seconds);
        finger.reset();
    }
    float Height() const { return toy->Owner().LocalPosition().y; }
};

TEST_F(PoolToy, DipsUnderTheFingerAndSwingsBack) {
    Press({0, 0, 0}, 1);
    EXPECT_NEAR(Height(), toy->_heightCenterDamp, 0.01f);
    float highest = Height();
    // The toy has to swing above its rest height of 0 on the way back; coming up without
    // overshooting would fail.
    for (int i = 0; i < 60; ++i) {
        Pass(Step);
        highest = std::max(highest, Height());
    }
    EXPECT_GT(highest, 0.1f);
    Pass(2);
    EXPECT_LE(std::abs(Height()), toy->_idleHeightAmplitude.y);
    EXPECT_NEAR(AnglesOf(toy->Owner().LocalRotation()).x, 0, 0.5f);
}

TEST_F(PoolToy, DriftsAwayFromTheFingerButNotOutOfThePool) {
    Press({-0.5f, 0, 0}, 0.2);
    Pass(0.5);
    EXPECT_GT(toy->Owner().LocalPosition().x, 0.1f);
    // The finger is on the negative side, so these presses push the toy towards positive x, where
    // its reach must stop it. Together with the first press they make 1 + 20 = 21 taps.
    for (int i = 0; i < 20; ++i) Press({-0.8f, 0, -0.1f}, 0.3);
    EXPECT_LE(FlatDistance(toy->Owner().LocalPosition(), Vec3(0)), toy->_movableObject->_reach + 0.001f);
    EXPECT_EQ(Prefs().GetInt("DOS_TotalTaps"), 21);
}

TEST_F(PoolToy, GivesWayToASwimmerAndDriftsBack) {
    auto& givesWay = *toy->Owner().FindAbove<GivesWay>();
    // Show is called by hand after every step, so the shown position keeps up with the time.
    const auto look = [&](double seconds) {
        for (double left = seconds; left > 0; left -= Step) {
            Pass(Step);
            givesWay.Show(Now());
        }
        return givesWay.Owner().Position();
    };
    const Vec3 before = look(0.5);
    Object& swimmer = level->Owner().AddChild("Swimmer");
    swimmer.Add<Figure>();
    swimmer.SetPosition(before + Vec3(0.3f, 0, 0));
    EXPECT_LT(look(1).x, before.x - 0.4f);
    // The sideways offset is the same as before, so it is the height alone that lets the toy drift
    // back.
    swimmer.SetPosition(before + Vec3(0.3f, 2, 0)); // on a slide above it
    EXPECT_NEAR(glm::distance(look(6), before), 0, 0.02f);
}

} // namespace
