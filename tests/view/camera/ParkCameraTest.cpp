#include <gtest/gtest.h>

#include "core/Process.h"
#include "engine/content/Services.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/TakesOnlyTaps.h"
#include "engine/world/physics/Collisions.h"
#include "start/process/AddInterface.h"
#include "view/camera/CameraMovementBoundaries.h"
#include "view/camera/CameraMover.h"
#include "view/camera/CameraZoomModule.h"
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"
#include "view/input/InputZoned.h"
#include "view/input/UIClickableZone.h"
#include "view/tapping/MouseClickableObject.h"

namespace {

// The park's camera on a screen of 1080 x 1920 over a zone from (-30, -60) to (30, 20).
struct ParkCameraTest : testing::Test {
    Process process{SPLASHVALE_SOURCE_ASSETS};
    Scene& scene = process.scenes.Add("Park");
    CameraMovementBoundaries* zone = nullptr;
    MCamera* camera = nullptr;

    ParkCameraTest() {
        AddInterface(process);
        process.screen.Size.Set({1080, 1920});
        zone = &scene.Root().AddChild("Zone").Add<CameraMovementBoundaries>();
        const auto corner = [&](const char* name, Vec3 place) {
            Object& object = zone->Owner().AddChild(name);
            object.SetPosition(place);
            return Ref<Object>(object);
        };
        zone->BottomLeft = corner("BottomLeft", {-30, 0, -60});
        zone->TopRight = corner("TopRight", {30, 0, 20});
        zone->DefaultPosition = corner("DefaultPosition", {0, 50, -60});
        FillScene(scene, "cameras/Park");
        camera = &scene.container.Get<MCamera>();
        camera->MainCamera().Owner().SetRotation(Turned({45, 0, 0}));
        camera->InitializeCameraMover(*zone);
        Run(300);
    }
    void Run(int steps = 1) {
        for (int i = 0; i < steps; ++i) process.scenes.Step();
    }
    void Touch(int finger, TouchPhase phase, Vec2 place) { process.touches.Add({finger, phase, place}); }
    void Turn(Vec2 place) { process.touches.Add({0, TouchPhase::Wheel, place, 1}); }
    Object& AddBar(float height, bool takesOnlyTaps = false) { // along the lower edge of the screen, in units
        Object& canvas = scene.Root().AddChild("Canvas");
        canvas.Add<Rect>();
        canvas.Add<Canvas>();
        if (takesOnlyTaps) canvas.Add<TakesOnlyTaps>();
        Object& bar = canvas.AddChild("Bar", false);
        bar.Add<Rect>()._size = {Canvas::TargetResolution.x, 2 * height};
        bar.Find<Rect>()->_position.y = -Canvas::TargetResolution.y / 2;
        bar.Add<Panel>();
        bar.SetActive(true);
        return bar;
    }
    Vec3 At() const { return camera->WorldCamera().Owner().Position(); }
    MouseClickableObject& AddBall(Vec3 place, RaycastPriority priority, float radius = 2) {
        Object& ball = scene.Root().AddChild("Ball", false);
        ball.SetPosition(place);
        auto& thing = ball.Add<MouseClickableObject>();
        thing._priority = priority;
        auto& collider = ball.Add<SphereCollider>();
        collider._radius = radius;
        thing._collider = &collider;
        ball.SetActive(true);
        return thing;
    }
};

TEST_F(ParkCameraTest, StaysWithinTheZone) {
    const Vec3 clamped = camera->CameraMover().ClampTarget({100, 3, 0});
    EXPECT_NEAR(clamped.x, 18.75, 0.01);
    EXPECT_NEAR(clamped.y, 50, 0.01);
    EXPECT_NEAR(clamped.z, -58.28, 0.01);
}

TEST_F(ParkCameraTest, AWiderWindowShowsNothingBeyondTheZone) {
    process.screen.Size.Set({1920, 1080});
    Run(300);
    const float half = camera->WorldCamera()._orthographicSize * process.screen.Aspect();
    EXPECT_LT(half, 30);
    EXPECT_NEAR(camera->CameraMover().ClampTarget({100, 50, -60}).x, 30 - half, 0.01);
}

TEST_F(ParkCameraTest, AWideWindowSeesMoreAtBothSidesUntilItIsNarrowAgain) {
    zone->WideMargin = 6;
    zone->WideAhead = 3;
    const CameraMover& mover = camera->CameraMover();
    const Vec3 before = mover.Target();
    process.screen.Size.Set({1920, 1080});
    Run(300);
    const float half = camera->WorldCamera()._orthographicSize * process.screen.Aspect();
    EXPECT_NEAR(half, zone->MaxOrthoSize * 0.5625f + 6, 0.1);
    EXPECT_NEAR(mover.ClampTarget({100, 50, -60}).x, 36 - half, 0.01);
    EXPECT_NEAR(mover.Target().z, before.z + 3, 0.01);
    process.screen.Size.Set({1080, 1920});
    Run(2);
    EXPECT_LT(glm::distance(mover.Target(), before), 0.01f);
}

TEST_F(ParkCameraTest, WhatWasLookedAtStaysInSightInAnotherShapeOfTheWindow) {
    CameraMover& mover = camera->CameraMover();
    mover.MoveTarget({5, 0, 15});
    camera->ZoomModule().Turn(3);
    Run(300);
    const float size = camera->CameraSize();
    const Ray middle = camera->WorldCamera().ScreenToRay({540, 960});
    const Vec3 seen = middle.from - middle.direction * (middle.from.y / middle.direction.y);
    process.screen.Size.Set({1920, 1080});
    Run(2);
    const Vec2 place = camera->WorldCamera().WorldToScreen(seen) / process.screen.Size.Get();
    EXPECT_TRUE(place.x > 0 && place.x < 1 && place.y > 0 && place.y < 1) << place.x << ' ' << place.y;
    process.screen.Size.Set({1080, 1920});
    Run(2);
    EXPECT_NEAR(camera->CameraSize(), size, 0.01);
}

TEST_F(ParkCameraTest, APictureThatShrinksStaysAtItsEdge) {
    process.screen.Size.Set({1920, 1080});
    Run(300);
    CameraMover& mover = camera->CameraMover();
    mover.ForceIntoPosition({-100, 50, -60});
    const float edge = mover.Target().x;
    camera->WorldCamera()._orthographicSize *= 2; // as at the start
    Run(300);
    EXPECT_NEAR(At().x, edge, 0.01);
}

TEST_F(ParkCameraTest, ThePinchOfTwoFingersBringsItNearer) {
    Touch(0, TouchPhase::Down, {400, 900});
    Touch(1, TouchPhase::Down, {600, 900});
    Run();
    Touch(1, TouchPhase::Move, {601, 900});
    Run();
    Touch(1, TouchPhase::Move, {763, 900});
    Run();
    EXPECT_NEAR(camera->CameraSize(), 15, 0.01);
    Touch(0, TouchPhase::Up, {400, 900});
    Touch(1, TouchPhase::Up, {763, 900});
    Run(120);
    EXPECT_NEAR(camera->WorldCamera()._orthographicSize, 15, 0.01);
}

TEST_F(ParkCameraTest, ThePlaceUnderTheFingerFollowsIt) {
    camera->MainCamera().Owner().SetRotation(Turned({40, 0, 0}));
    Run();
    const auto groundAt = [&](Vec2 place) {
        const Ray ray = camera->WorldCamera().ScreenToRay(place);
        return ray.from - ray.direction * (ray.from.y / ray.direction.y);
    };
    const Vec3 held = groundAt({550, 970}); // the first move only begins the drag
    Touch(0, TouchPhase::Down, {540, 960});
    Run();
    for (int i = 1; i <= 20; ++i) {
        Touch(0, TouchPhase::Move, {540 + i * 10, 960 + i * 10});
        Run();
    }
    EXPECT_LT(glm::distance(camera->WorldCamera().WorldToScreen(held), Vec2(740, 1160)), 2);
    Run(60); // who rests before letting go throws nothing
    Touch(0, TouchPhase::Up, {740, 1160});
    Run(60);
    EXPECT_LT(glm::distance(camera->WorldCamera().WorldToScreen(held), Vec2(740, 1160)), 2);
}

TEST_F(ParkCameraTest, AShortTravelIsATapAndALongOneADrag) {
    const Vec2 centre(540, 960);
    const Vec3 place = At() + ForwardOf(camera->WorldCamera().Owner().Rotation()) * 60.f;
    MouseClickableObject& worker = AddBall(place, RaycastPriority::Employee);
    MouseClickableObject& tips = AddBall(place, RaycastPriority::Tips);
    int workerTaps = 0, tipTaps = 0, parkTaps = 0;
    worker.EventPointerUp.Subscribe([&] { ++workerTaps; }).ForGood();
    tips.EventPointerUp.Subscribe([&] { ++tipTaps; }).ForGood();
    camera->CameraMover().EventPointerUp.Subscribe([&] { ++parkTaps; }).ForGood();
    const auto wander = [&](float pixels) { // there and back
        Touch(0, TouchPhase::Down, centre);
        Run();
        Touch(0, TouchPhase::Move, centre + Vec2(0, pixels / 2));
        Run();
        Touch(0, TouchPhase::Move, centre);
        Run();
        Touch(0, TouchPhase::Up, centre);
        Run(2);
    };
    wander(90);
    EXPECT_EQ(tipTaps, 1);
    EXPECT_EQ(workerTaps + parkTaps, 0);
    wander(100);
    EXPECT_EQ(tipTaps, 1);
    EXPECT_EQ(parkTaps, 1);
    tips.SwitchColliderTo(false);
    Run(30);
    wander(0);
    EXPECT_EQ(workerTaps, 1);
}

TEST_F(ParkCameraTest, ATapMeansWhatLiesUnderTheFingerAndPeopleBeforeBuildings) {
    const Vec2 centre(540, 960);
    const Vec3 place = At() + ForwardOf(camera->WorldCamera().Owner().Rotation()) * 60.f;
    int people = 0, buildings = 0;
    AddBall(place, RaycastPriority::Employee, 0.3f).PointerDowned.Subscribe([&] { ++people; }).ForGood();
    const auto tap = [&](float beside) {
        Touch(0, TouchPhase::Down, centre + Vec2(beside, 0));
        Run();
        Touch(0, TouchPhase::Up, centre + Vec2(beside, 0));
        Run(2);
        return std::pair(std::exchange(people, 0), std::exchange(buildings, 0));
    };
    using Taps = std::pair<int, int>;
    EXPECT_EQ(tap(60), Taps(0, 0));
    AddBall(place, RaycastPriority::Upgrade, 5).PointerDowned.Subscribe([&] { ++buildings; }).ForGood();
    EXPECT_EQ(tap(0), Taps(1, 0));
    EXPECT_EQ(tap(60), Taps(0, 1)) << "also right after somebody was tapped";
}

TEST_F(ParkCameraTest, AQuickSecondTapMeansNothingThatLayBehindTheFirst) {
    const Vec3 place = At() + ForwardOf(camera->WorldCamera().Owner().Rotation()) * 60.f;
    MouseClickableObject& jar = AddBall(place, RaycastPriority::Tips);
    int jars = 0, buildings = 0;
    jar.EventPointerUp
        .Subscribe([&] {
            if (++jars == 2) jar.SwitchColliderTo(false);
        })
        .ForGood();
    AddBall(place, RaycastPriority::Upgrade).EventPointerUp.Subscribe([&] { ++buildings; }).ForGood();
    const auto tap = [&] {
        Touch(0, TouchPhase::Down, {540, 960});
        Run(2);
        Touch(0, TouchPhase::Up, {540, 960});
        Run(2);
    };
    for (int i = 0; i < 20; ++i) {
        tap();
        Touch(1, TouchPhase::Down, {200, 300}); // another thumb
        Run();
        Touch(1, TouchPhase::Up, {200, 300});
        Run();
    }
    EXPECT_EQ(jars, 2);
    EXPECT_EQ(buildings, 0) << "however long the taps go on";
    Run(30);
    tap();
    EXPECT_EQ(buildings, 1);
}

TEST_F(ParkCameraTest, AQuickSecondTapMayHitWhatTheFirstMissed) {
    const Vec2 centre(540, 960);
    const Vec3 place = At() + ForwardOf(camera->WorldCamera().Owner().Rotation()) * 60.f;
    int people = 0, buildings = 0;
    AddBall(place, RaycastPriority::Employee, 1).PointerDowned.Subscribe([&] { ++people; }).ForGood();
    AddBall(place, RaycastPriority::Upgrade, 5).PointerDowned.Subscribe([&] { ++buildings; }).ForGood();
    for (const float beside : {40, 0, 0, 40}) { // in the end it only trembles
        Touch(0, TouchPhase::Down, centre + Vec2(beside, 0));
        Run(2);
        Touch(0, TouchPhase::Up, centre + Vec2(beside, 0));
        Run(2);
    }
    EXPECT_EQ(buildings, 1);
    EXPECT_EQ(people, 3);
}

TEST_F(ParkCameraTest, AThumbOnAWidgetSpoilsNoTapAndAPinchIsNone) {
    const Vec2 centre(540, 960), beside(640, 960);
    int taps = 0;
    AddBall(At() + ForwardOf(camera->WorldCamera().Owner().Rotation()) * 60.f, RaycastPriority::Ball)
        .EventPointerUp.Subscribe([&] { ++taps; })
        .ForGood();
    AddBar(300);
    const auto tapWhileOneRestsAt = [&](Vec2 thumb, Vec2 place) {
        Touch(0, TouchPhase::Down, thumb);
        Run(5);
        Touch(1, TouchPhase::Down, place);
        Run(5);
        Touch(1, TouchPhase::Up, place);
        Run(5);
        Touch(0, TouchPhase::Up, thumb);
        Run(5);
        return std::exchange(taps, 0);
    };
    EXPECT_EQ(tapWhileOneRestsAt({540, 100}, centre), 1);
    EXPECT_EQ(tapWhileOneRestsAt({540, 100}, beside), 0);
    EXPECT_EQ(tapWhileOneRestsAt(centre, beside), 0);
}

TEST_F(ParkCameraTest, TwoThumbsTapTwoThingsAndAPinchTapsNone) {
    const Vec2 left(300, 960), right(780, 960);
    int pressed = 0, tapped = 0;
    const auto addBallAt = [&](Vec2 place) {
        const Ray ray = camera->WorldCamera().ScreenToRay(place);
        MouseClickableObject& ball = AddBall(ray.from + ray.direction * 60.f, RaycastPriority::Employee);
        ball.PointerDowned.Subscribe([&] { ++pressed; }).ForGood();
        ball.EventPointerUp.Subscribe([&] { ++tapped; }).ForGood();
    };
    addBallAt(left);
    addBallAt(right);
    for (int i = 0; i < 10; ++i) { // one of them is always down
        Touch(0, TouchPhase::Down, left);
        Run(3);
        if (i > 0) Touch(1, TouchPhase::Up, right);
        Run(3);
        Touch(1, TouchPhase::Down, right);
        Run(3);
        Touch(0, TouchPhase::Up, left);
        Run(3);
    }
    Touch(1, TouchPhase::Up, right);
    Run(30);
    EXPECT_EQ(std::exchange(pressed, 0), 20);
    tapped = 0;

    const auto tapRightWhileLeftTravels = [&](float way) {
        Touch(0, TouchPhase::Down, left + Vec2(0, 400));
        Run(3);
        Touch(1, TouchPhase::Down, right);
        Run(3);
        Touch(0, TouchPhase::Move, left + Vec2(0, 400 + way));
        Run(3);
        Touch(1, TouchPhase::Up, right);
        Run(3);
        Touch(0, TouchPhase::Up, left + Vec2(0, 400 + way));
        Run(30);
        return std::exchange(tapped, 0);
    };
    EXPECT_EQ(tapRightWhileLeftTravels(10), 1) << "a thumb rolls a little";
    EXPECT_EQ(tapRightWhileLeftTravels(40), 0) << "a gentle one";
}

TEST_F(ParkCameraTest, ADragThatGoesOnAfterTheOtherThumbHasLeftTapsNothing) {
    const Vec2 centre(540, 960);
    int taps = 0;
    AddBall(At() + ForwardOf(camera->WorldCamera().Owner().Rotation()) * 60.f, RaycastPriority::Upgrade)
        .EventPointerUp.Subscribe([&] { ++taps; })
        .ForGood();
    Touch(0, TouchPhase::Down, {200, 300});
    Run();
    Touch(1, TouchPhase::Down, centre);
    Run();
    Touch(0, TouchPhase::Up, {200, 300});
    Run();
    for (int i = 1; i <= 10; ++i) { // the ball stays under it
        Touch(1, TouchPhase::Move, centre + Vec2(0, -20 * i));
        Run();
    }
    Touch(1, TouchPhase::Up, centre + Vec2(0, -200));
    Run();
    EXPECT_EQ(taps, 0);
}

TEST_F(ParkCameraTest, TheWheelBringsItNearerUnlessAWidgetIsUnderIt) {
    AddBar(300);
    const float before = camera->CameraSize();
    Turn({540, 100});
    Run(60);
    EXPECT_EQ(camera->CameraSize(), before);
    Turn({540, 960});
    Run(60);
    EXPECT_LT(camera->CameraSize(), before - 1);
}

TEST_F(ParkCameraTest, WhatHangsOverItTakesOnlyTaps) {
    auto& mark = AddBar(300, true).Add<Button>();
    int tapped = 0, behind = 0;
    mark.Clicked.Subscribe([&] { ++tapped; }).ForGood();
    AddBall(At() + ForwardOf(camera->WorldCamera().Owner().Rotation()) * 60.f, RaycastPriority::Ball, 50)
        .EventPointerUp.Subscribe([&] { ++behind; })
        .ForGood();
    const Vec2 onMark(540, 100), above(540, 1200);
    const auto drag = [&](int finger, Vec2 from, Vec2 way) {
        Touch(finger, TouchPhase::Down, from);
        Run();
        for (int i = 1; i <= 10; ++i) {
            Touch(finger, TouchPhase::Move, from + way * (static_cast<float>(i) / 10));
            Run();
        }
    };
    drag(0, onMark, {0, 0});
    Touch(0, TouchPhase::Up, onMark);
    Run(30);
    EXPECT_EQ(tapped, 1);

    const float before = At().z;
    drag(0, onMark, {0, 60});
    EXPECT_LT(At().z, before - 1);
    Touch(0, TouchPhase::Up, onMark);
    Run(60);

    const float size = camera->CameraSize();
    Turn(onMark);
    Run(60);
    EXPECT_LT(camera->CameraSize(), size - 1);

    const float nearer = camera->CameraSize();
    Touch(0, TouchPhase::Down, onMark); // a thumb that rests
    Run();
    drag(1, above, {0, -300});
    EXPECT_GT(camera->CameraSize(), nearer + 1);
    Touch(0, TouchPhase::Up, onMark);
    Touch(1, TouchPhase::Up, above);
    Run();
    EXPECT_EQ(tapped, 1);
    EXPECT_EQ(behind, 0);
}

TEST_F(ParkCameraTest, ATouchStopsItsGlideForGood) {
    const auto flick = [&] {
        Touch(0, TouchPhase::Down, {540, 960});
        Run();
        for (int i = 1; i <= 4; ++i) {
            Touch(0, TouchPhase::Move, {540 + i * 40, 960});
            Run();
        }
        Touch(0, TouchPhase::Up, {700, 960});
        Run(3);
    };
    flick();
    float before = At().x;
    Run(60);
    EXPECT_LT(At().x, before - 1);
    Run(300);
    camera->CameraMover().ForceIntoPosition({0, 0, -60});
    flick();
    Touch(0, TouchPhase::Down, {300, 300});
    Run(2);
    before = At().x;
    Touch(0, TouchPhase::Up, {300, 300});
    Run(60);
    EXPECT_NEAR(At().x, before, 0.01);
}

TEST_F(ParkCameraTest, FliesToWhatAQuestIsAbout) {
    const Vec3 goal(5, 0, -20);
    camera->QuestCameraMover().ZoomQuestCamera({.Target = goal});
    Run(600);
    EXPECT_LT(glm::distance(camera->WorldCamera().WorldToScreen(goal), Vec2(540, 960)), 5);
    EXPECT_NEAR(camera->CameraSize(), camera->ZoomModule().MinFOV, 0.1);
}

TEST_F(ParkCameraTest, ALockedZoneNeitherTapsNorPans) {
    const auto lock = scene.Root().FindBelow<UIClickableZone>()->Lock();
    const Vec3 before = At();
    Touch(0, TouchPhase::Down, {540, 960});
    Run();
    Touch(0, TouchPhase::Move, {800, 960});
    Run(2);
    Touch(0, TouchPhase::Move, {900, 960});
    Run(2);
    EXPECT_EQ(At(), before);
}

TEST_F(ParkCameraTest, NoTouchReachesAParkThatIsSwitchedOff) {
    int presses = 0;
    auto& zone = scene.container.Get<UIClickableZone>();
    zone.EventPointerDown.Subscribe([&](const PointerEvent&) { ++presses; }).ForGood();
    const auto drag = [this](int finger) {
        const Vec3 before = At();
        Touch(finger, TouchPhase::Down, {540, 960});
        Run(2);
        for (int x = 600; x < 900; x += 50) {
            Touch(finger, TouchPhase::Move, {x, 960});
            Run();
        }
        return glm::distance(before, At());
    };
    EXPECT_GT(drag(0), 1);
    zone.Owner().SetActive(false); // while it is dragged
    Touch(0, TouchPhase::Up, {900, 960});
    Run();
    EXPECT_EQ(drag(0), 0);
    EXPECT_EQ(presses, 1);
    Touch(0, TouchPhase::Up, {900, 960});
    Run();
    zone.Owner().SetActive(true);
    Run(120);
    EXPECT_GT(drag(0), 1);
}

TEST_F(ParkCameraTest, APauseEndsTouchesWithoutATap) {
    const Vec2 centre(540, 960);
    int taps = 0;
    AddBall(At() + ForwardOf(camera->WorldCamera().Owner().Rotation()) * 60.f, RaycastPriority::Ball)
        .EventPointerUp.Subscribe([&] { ++taps; })
        .ForGood();
    camera->CameraMover().EventPointerUp.Subscribe([&] { ++taps; }).ForGood();
    Touch(0, TouchPhase::Down, centre);
    Run(5);
    process.application.Paused.Raise(true);
    process.application.Paused.Raise(false);
    const Vec3 before = At();
    for (int x = 550; x < 800; x += 50) {
        Touch(0, TouchPhase::Move, {x, 960});
        Run();
    }
    Touch(0, TouchPhase::Up, centre);
    Run(2);
    EXPECT_EQ(At(), before);
    EXPECT_EQ(taps, 0);
    Touch(0, TouchPhase::Down, centre);
    Run();
    Touch(0, TouchPhase::Up, centre);
    Run(2);
    EXPECT_EQ(taps, 1);
}

TEST_F(ParkCameraTest, AfterAWindowOnlyANewPressPans) {
    Touch(0, TouchPhase::Down, {540, 960});
    Run();
    scene.container.Get<InputZoned>().Reset(); // as each window does
    const Vec3 before = At();
    for (int x = 550; x < 800; x += 50) {
        Touch(0, TouchPhase::Move, {x, 960});
        Run();
    }
    EXPECT_EQ(At(), before);
}

} // namespace
