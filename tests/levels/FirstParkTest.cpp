/*
 * Builds the first park from the real assets, without a game around it, and measures what a player
 * would notice: ways on foot, the number of triangles, dressed figures, the Ferris wheel and
 * things held in a hand. Each test adds the templates it needs to an empty scene and poses or
 * steps them itself before it measures.
 */
#include <gtest/gtest.h>

#include "app/AllKinds.h"
#include "core/Process.h"
#include "engine/motion/Animator.h"
#include "engine/world/models/Figure.h"
#include "engine/world/models/IdleMotion.h"
#include "engine/world/navigation/NavMesh.h"
#include "engine/world/navigation/Navigation.h"

namespace {

struct FirstParkTest : testing::Test {
    Process process{SPLASHVALE_SOURCE_ASSETS};
    // Belongs to the process, which therefore has to be declared before it.
    Scene& scene = process.scenes.Add("Park");

    // The kinds must be known before a template is instantiated.
    FirstParkTest() { AddAllKinds(process.kinds); }
    Object& Add(const std::string& name) {
        Object& made = process.templates.Instantiate(name, scene.Root());
        made.SetActive(true);
        return made;
    }
};

TEST_F(FirstParkTest, GuestsCanWalkFromTheBusToEachStation) {
    Add("levels/first/landscape");
    std::vector<Object*> stations;
    for (const std::string& name : process.templates.NamesIn("levels/first/views")) stations.push_back(&Add(name));
    ASSERT_EQ(stations.size(), 9);
    // Made once the landscape and all stations stand, so that the mesh is asked for with
    // everything in place.
    scene.container.Make<Navigation>();
    const NavMesh& ground = *scene.container.Get<Navigation>().Mesh();

    const Vec3 bus(0, 0, -44);
    for (const Object* station : stations) {
        const Vec3 before = station->Position() - Vec3(0, 0, 1); // where its first guest stands
        std::vector<Vec3> way;
        // The way stays empty if there is none. Its last point may miss the goal a little, so up
        // to 3.5 is let pass.
        ground.FindWay(bus, before, way);
        ASSERT_FALSE(way.empty()) << station->name;
        EXPECT_LT(FlatDistance(way.back(), before), 3.5) << station->name;
        float length = FlatDistance(bus, way.front());
        for (std::size_t i = 1; i < way.size(); ++i) length += FlatDistance(way[i - 1], way[i]);
        // A station 40 away in a straight line may take less than 52 on foot.
        EXPECT_LT(length, 1.3f * FlatDistance(bus, before)) << station->name; // the park's pace was set for short ways
    }
}

// A phone draws about 100,000 triangles; the park needs some left for its guests.
TEST_F(FirstParkTest, AllItShowsCanBeDrawn) {
    Add("levels/first/landscape");
    for (const std::string& name : process.templates.NamesIn("levels/first/views")) Add(name);
    std::size_t triangles = 0;
    // Summed by model, so a mesh that several models show counts once for each of them.
    for (const Model* model : scene.All<Model>()) triangles += model->Shown()->Triangles();
    EXPECT_LT(triangles, 95000);
}

TEST_F(FirstParkTest, EverybodyIsDressed) {
    for (const std::string& name : process.templates.NamesIn("characters")) {
        auto* figure = Add(name).Find<Figure>();
        // The parts get their places from the pose, so it is taken before they are read.
        figure->TakePose();
        EXPECT_GE(figure->parts.size(), 7) << name;
        EXPECT_NEAR(figure->parts.front().place[3].y, 0.9, 0.3) << name; // the head or its hair, also of a child
    }
}

TEST_F(FirstParkTest, TheFerrisWheelTurnsWithItsGondolasUpright) {
    Object& rim = *Add("levels/first/landscape").FindNamed("Rim");
    const Object& gondola = *rim.Children().front();
    const float before = gondola.Position().y;
    for (IdleMotion* motion : scene.All<IdleMotion>()) motion->Show(10);
    EXPECT_GT(std::abs(gondola.Position().y - before), 1);
    // The gondola is a child of the turning rim and has to turn back against it; 0.99 allows a
    // tilt of about 8 degrees.
    EXPECT_GT((gondola.Rotation() * Vec3(0, 1, 0)).y, 0.99f);
}

TEST_F(FirstParkTest, WhatAGuestHoldsGoesAlongWithTheHand) {
    Object& guest = Add("characters/guests/Ben");
    const Object& hand = *guest.FindPath("InRightHand");
    guest.Find<Figure>()->TakePose();
    const float low = hand.Position().y;
    guest.Find<Animator>()->Play("Waving");
    for (int i = 0; i < 30; ++i) process.scenes.Step();
    // The steps move the animation on; the pose is taken again before the hand is measured.
    guest.Find<Figure>()->TakePose();
    EXPECT_GT(hand.Position().y, low + 0.3f);
}

} // namespace
