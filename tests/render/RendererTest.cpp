/*
 * Draws small scenes into a picture of 100 x 100 pixels and checks the colours read back from it.
 * The fixture has a camera look down on a white floor, Put adds models, and At draws a fresh frame
 * and returns the colour at a place on the floor. Because At draws, the number of calls matters:
 * the renderer tells what has stood still for some frames from what moves, and the tests expect
 * both to look alike.
 */
#include "render/Renderer.h"

#include <gtest/gtest.h>

#include <boost/mp11/algorithm.hpp>

#include "core/Process.h"
#include "engine/world/camera/Camera.h"
#include "engine/world/models/Figure.h"
#include "engine/world/particles/Dusk.h"
#include "engine/world/particles/ParticleSystem.h"
#include "render/DriverLeaks.h"
#include "render/Graphics.h"
#include "render/Light.h"

namespace {

// Gives each of the six sides four corners of its own, so that a side keeps its flat normal. The
// parameter half is the distance from the centre to the sides.
std::shared_ptr<const Mesh> Box(Vec3 half, Bytes4 color) {
    auto mesh = std::make_shared<Mesh>();
    for (int axis = 0; axis < 3; ++axis)
        for (const float side : {-1.f, 1.f}) {
            Vec3 out(0), u(0), v(0);
            out[axis] = side;
            // Turning u with the side keeps the cross product of u and v equal to out: for axis 0
            // and side -1, (0, -1, 0) x (0, 0, 1) is (-1, 0, 0). Without it three of the sides
            // would be wound inside out.
            u[(axis + 1) % 3] = side;
            v[(axis + 2) % 3] = 1;
            const auto first = static_cast<std::uint32_t>(mesh->vertices.size());
            for (const Vec3 corner : {out - u - v, out + u - v, out + u + v, out - u + v})
                mesh->vertices.push_back({corner * half, out, color, 1});
            for (const std::uint32_t i : {0u, 1u, 2u, 0u, 2u, 3u}) mesh->solid.push_back(first + i);
        }
    return mesh;
}

const auto White = Bytes4(255);

// Looks straight down on a white floor, 20 units wide.
struct RendererTest : testing::Test {
    // The leak check stands first, so it is destroyed after the graphics and the renderer.
    DriverLeaks driverLeaks;
    Graphics graphics;
    Renderer renderer{RenderQuality::Low};
    Process process{"."};
    Scene& scene = process.scenes.Add("Park");

    RendererTest() {
        process.screen.Size.Set({100, 100});
        Object& camera = scene.Root().AddChild("Camera");
        camera.SetLocalRotation(Turned({90, 0, 0}));
        camera.Add<Camera>()._orthographicSize = 10;
        // A centre at -1 and a half height of 1 put the top of the floor at 0. The view reaches
        // from -10 to 10, and the floor goes on to 30 on each side, so it fills the picture.
        Put({0, -1, 0}, Box({30, 1, 30}, White));
    }
    Model& Put(Vec3 place, std::shared_ptr<const Mesh> mesh, Color tint = Color(1)) {
        Object& object = scene.Root().AddChild("Model");
        object.SetLocalPosition(place);
        auto& model = object.Add<Model>();
        model._tints[0] = tint;
        model.Show(std::move(mesh));
        return model;
    }
    // The colour of a place on the floor.
    Vec3 At(float x, float z) {
        renderer.Draw(process.scenes, 0, graphics.Begin({100, 100}));
        const Picture picture = graphics.Read();
        // Five pixels go to a unit and row 0 is at the top: (-5, 5) is column 25, row 25. An x of
        // 10 would already fall into the next row.
        const int column = 50 + static_cast<int>(x * 5), row = 50 - static_cast<int>(z * 5);
        return Vec3(picture.pixels[static_cast<std::size_t>(row * 100 + column)]) / 255.f;
    }
};

TEST_F(RendererTest, ShowsWhatStandsStillAndWhatMovesAlike) {
    const Color red(1, 0, 0, 1);
    Model& box = Put({-5, 1, 5}, Box(Vec3(1), White), red);
    const Vec3 still = At(-5, 5);
    EXPECT_GT(still.r, 0.8);
    EXPECT_LT(still.g, 0.1);

    box.Owner().SetLocalPosition({5, 1, 5});
    EXPECT_GT(At(-5, 5).g, 0.8); // it left no trace
    EXPECT_NEAR(glm::distance(At(5, 5), still), 0, 0.02);
    // Each look draws a frame. After 40 of them the box counts as standing still again, and has to
    // look as it did while it moved.
    for (int i = 0; i < 40; ++i) At(0, 0); // long enough to stand still again
    EXPECT_NEAR(glm::distance(At(5, 5), still), 0, 0.02);

    box.Owner().SetActive(false);
    EXPECT_GT(At(5, 5).g, 0.8);
}

TEST_F(RendererTest, ThingsAndPeopleThrowShadowsAwayFromTheSun) {
    static constexpr float Height = 3;
    // Stretches the direction to the sun until it leads down by Height, so that it reaches from a
    // thing at that height to its shadow on the floor.
    const Vec3 away = ToSun * (-Height / ToSun.y);
    const float lit = At(away.x, away.z).g;
    Put({0, Height, 0}, Box(Vec3(1), White));
    EXPECT_LT(At(away.x, away.z).g, lit - 0.1f);
    EXPECT_FLOAT_EQ(At(-away.x, -away.z).g, lit);

    auto& guest = scene.Root().AddChild("Guest").Add<Figure>();
    guest.parts.push_back(
        {Box(Vec3(1), White), glm::translate(Mat4(1), Vec3(5, Height, 5)), {Color(1), Color(1), Color(1)}});
    EXPECT_LT(At(5 + away.x, 5 + away.z).g, lit - 0.1f);
}

TEST_F(RendererTest, NothingThrowsAShadowOnTheSkyBelowAPark) {
    static constexpr float Depth = 9;
    // The front model is the fixture's floor. Its top goes down to -9, far below the box that is
    // put at 0.
    scene.All<Model>().front()->Owner().SetLocalPosition({0, -Depth - 1, 0});
    const Vec3 away = ToSun * (-Depth / ToSun.y);
    const float lit = At(away.x, away.z).g;
    Put({0, 0, 0}, Box(Vec3(1), White));
    EXPECT_FLOAT_EQ(At(away.x, away.z).g, lit);
}

TEST_F(RendererTest, ARestingCameraSeesTheSameShadowsAsOneThatMoves) {
    static constexpr float Height = 3;
    auto& guest = scene.Root().AddChild("Guest").Add<Figure>();
    guest.parts.push_back({Box(Vec3(1), White), Mat4(1), {Color(1), Color(1), Color(1)}});
    Object& camera = scene.All<Camera>().back()->Owner();
    const Vec3 away = ToSun * (-Height / ToSun.y);
    const auto shadowOf = [&](Vec3 place) { return At(place.x + away.x, place.z + away.z); };
    for (const float x : {-5.f, 5.f}) { // the shadow goes with the guest
        const Vec3 place(x, Height, 0);
        guest.Owner().SetLocalPosition(place);
        // Five thousandths of a unit cannot be seen at five pixels a unit, but they make the
        // camera a moving one for the first look; at the second it rests.
        camera.SetLocalPosition({x * 0.001f, 0, 0});
        const Vec3 moving = shadowOf(place), resting = shadowOf(place);
        EXPECT_LT(moving.g, shadowOf(-place).g - 0.1f);
        EXPECT_NEAR(glm::distance(moving, resting), 0, 0.02);
    }
}

TEST_F(RendererTest, PeopleAreRounderWhereTheCameraIsNear) {
    Process park(SPLASHVALE_SOURCE_ASSETS);
    park.screen.Size.Set({100, 100});
    Scene& beach = park.scenes.Add("Beach");
    const auto& guest = *park.templates.Instantiate("characters/guests/Kai", beach.Root()).Find<Figure>();
    guest.Owner().SetActive(true);
    Camera& camera = beach.Root().AddChild("Camera").Add<Camera>();
    // The mesh is chosen while drawing, so a frame has to be drawn before the triangles are
    // counted.
    const auto trianglesSeenFrom = [&](float height) {
        camera._orthographicSize = height;
        renderer.Draw(park.scenes, 0, graphics.Begin({100, 100}));
        return guest.parts.front().mesh->Triangles();
    };
    const std::size_t afar = trianglesSeenFrom(10);
    EXPECT_GT(trianglesSeenFrom(0.5f), 3 * afar);
    EXPECT_EQ(trianglesSeenFrom(10), afar);
}

TEST_F(RendererTest, WithPerspectiveShadowsAreNearAndTheSkyIsAboveTheHorizon) {
    Camera& camera = *scene.All<Camera>().back();
    camera._fieldOfView = 60;
    camera._shadowReach = 25;
    camera._background = {0, 0, 1, 1};
    camera.Owner().SetLocalPosition({0, 4, 0});
    camera.Owner().SetLocalRotation(Quat(1, 0, 0, 0));
    Put({0, -1, 300}, Box({250, 1, 300}, White));
    // WorldToScreen counts y from the bottom and the picture counts rows from the top, hence 99
    // minus y.
    const auto at = [&](Vec3 place) {
        const Vec2 pixel = camera.WorldToScreen(place);
        renderer.Draw(process.scenes, 0, graphics.Begin({100, 100}));
        const auto column = static_cast<std::size_t>(pixel.x), row = 99 - static_cast<std::size_t>(pixel.y);
        return Vec3(graphics.Read().pixels[row * 100 + column]) / 255.f;
    };
    const float lit = at({0, 0, 12}).g;
    EXPECT_GT(lit, 0.8f);
    EXPECT_EQ(at({0, 20, 50}), Vec3(0, 0, 1));

    const Vec3 away = ToSun * (-3 / ToSun.y);
    // away leads down by 3, so taking it from (0, 3, 12) lifts the box to a height of 6, on the
    // sun's side of the place that it shades.
    Model& box = Put(Vec3(0, 3, 12) - away, Box(Vec3(1.5f), White), {1, 0, 0, 1});
    EXPECT_LT(at({0, 0, 12}).g, lit - 0.1f);
    EXPECT_LT(at(box.Owner().Position()).g, 0.2f); // red
    // These places lie beyond the shadow reach of 25 and have to be as bright as the lit floor
    // nearby.
    for (const Vec3 far : {Vec3(0, 0, 40), Vec3(20, 0, 60), Vec3(-60, 0, 150)}) EXPECT_NEAR(at(far).g, lit, 0.02f);
}

TEST_F(RendererTest, DuskFallsAroundALitPlaceAndLiftsAgain) {
    const auto wait = [this](float seconds) {
        for (int i = 0; i < std::lround(seconds * 60); ++i) process.scenes.Step();
    };
    const Vec3 day = At(8, 8);
    auto& dusk = scene.Root().AddChild("Evening").Add<Dusk>();
    // With a radius of 4, the middle stays lit, while (8, 8), about 11.3 away, lies in the dusk.
    dusk._lit = 4;
    wait(dusk._falls + 0.1f);
    EXPECT_LT(At(8, 8).g, day.g * 0.7f);
    EXPECT_NEAR(At(0, 0).g, day.g, 0.02);
    wait(dusk._stays + dusk._lifts);
    EXPECT_EQ(At(8, 8), day);
}

TEST_F(RendererTest, LampsComeOnInTheDusk) {
    auto lamp = std::make_shared<Mesh>(*Box(Vec3(0.1f), White));
    lamp->lamps = {{.position = Vec3(0), .reach = 4, .color = Color(1)}};
    const Vec3 day = At(1, 0);
    // By day the lamp must not change the floor. In the dusk (1, 0) is within its reach of 4 and
    // (8, 8) is not.
    Put({0, 1, 0}, lamp);
    EXPECT_EQ(At(1, 0), day);
    scene.Root().AddChild("Evening").Add<Dusk>();
    for (int i = 0; i < 30; ++i) process.scenes.Step();
    EXPECT_GT(At(1, 0).r, At(8, 8).r + 0.2f);
}

TEST_F(RendererTest, OnlyADuskOverAllDimsWhatShines) {
    Put({0, 1, 0}, Box(Vec3(3, 1, 3), White)).finish.flash = Color(1);
    auto& dusk = scene.Root().AddChild("Evening").Add<Dusk>();
    for (int i = 0; i < 30; ++i) process.scenes.Step();
    EXPECT_NEAR(At(0, 0).g, 1, 0.01);
    dusk._dimsAll = true;
    EXPECT_LT(At(0, 0).g, 0.7f);
}

TEST_F(RendererTest, WhatShinesIsSeenBeforeABackdrop) {
    Put({0, 1, 0}, Box(Vec3(3, 1, 3), White)).finish.flash = {0, 0, 1, 1};
    Object& firework = scene.Root().AddChild("Firework");
    firework.SetLocalPosition({0, 3, 0});
    auto& spark = firework.Add<ParticleSystem>();
    spark._bursts = {{.time = 0, .count = 1}};
    spark._lifetime = Vec2(9);
    spark._speed = Vec2(0);
    spark._extent = Vec3(0);
    spark._halfWidth = Vec2(9);
    spark._look = ParticleLook::Puff;
    spark._colors = {{1, 0, 0, 1}};
    spark._alphaOverLife = {1};
    // Compares the box at (0, 0) with the floor beside it at (4, 0). A red puff in front covers
    // both and hides the difference in blue; as a backdrop it lies behind the blue box, which then
    // stands out.
    const auto look = [this] {
        for (int i = 0; i < 30; ++i) process.scenes.Step();
        return At(0, 0).b - At(4, 0).b;
    };
    EXPECT_LT(look(), 0.2);
    spark._isBackdrop = true;
    EXPECT_GT(look(), 0.5);
}

TEST_F(RendererTest, EachParticleIsSeen) {
    scene.All<Camera>().back()->Owner().SetLocalRotation(Turned({60, 0, 0})); // splashes stand upright
    const auto shown = [this] {
        for (int i = 0; i < 12; ++i) process.scenes.Step();
        renderer.Draw(process.scenes, process.clock.GameTime(), graphics.Begin({100, 100}));
        return graphics.Read().pixels;
    };
    const auto floor = shown();
    // Goes through the names and values that ParticleLook describes, so a look added there is
    // tested too. A destroyed effect must leave exactly the bare floor, or it would spoil the
    // comparison for the next look.
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<ParticleLook>>([&](auto look) {
        Object& effect = scene.Root().AddChild(look.name);
        auto& particles = effect.Add<ParticleSystem>();
        particles._bursts = {{.time = 0, .count = 3}};
        particles._halfWidth = Vec2(4);
        particles._colors = {{1, 0, 0, 1}};
        particles._alphaOverLife = {1, 0};
        particles._look = look.value;
        EXPECT_TRUE(shown() != floor) << look.name;
        effect.Destroy();
        EXPECT_TRUE(shown() == floor) << look.name;
    });
}

TEST_F(RendererTest, WhatAWaveBringsToLightLiesInTheDusk) {
    Model& box = Put({0, 1, 0}, Box(Vec3(3, 1, 3), White));
    box.finish.flash = Color(1);
    // The flash alone would keep the box bright in this dusk. Where the wave has cleared it, the
    // box darkens like its surroundings.
    box.finish.waveClears = 0.5f;
    scene.Root().AddChild("Evening").Add<Dusk>();
    for (int i = 0; i < 30; ++i) process.scenes.Step();
    EXPECT_LT(At(0, 0).g, 0.7f);
}

TEST_F(RendererTest, AFinishLiesOverTheColors) {
    Model& box = Put({0, 1, 0}, Box(Vec3(3, 1, 3), White), {1, 0, 0, 1});
    box.finish.flash = {0, 0, 1, 1};
    EXPECT_GT(At(0, 0).b, 0.99);
    // Resetting the finish between the steps keeps one effect from showing in the next.
    box.finish = {};
    box.finish.sweepColor = {1, 1, 1, 1};
    box.finish.sweepNormal = {1, 0, 0};
    // The sweep runs along x and stands at 0, so (0, 0) turns white, while (2, 0) keeps the plain
    // red with hardly any green.
    box.finish.sweepPlace = 0;
    EXPECT_GT(At(0, 0).g, 0.9);
    EXPECT_LT(At(2, 0).g, 0.1);
    box.finish = {};
    box.finish.alpha = 0.5f;
    // Half of the white floor shows through the red box, so green lies near the middle of its
    // range.
    const float half = At(0, 0).g;
    EXPECT_GT(half, 0.3);
    EXPECT_LT(half, 0.7);
    box.finish = {};
    box.finish.muted = 1;
    EXPECT_GT(At(0, 0).g, 0.7);
}

} // namespace
