/*
 * Plays small animation controllers, written as JSON into a temporary folder, and checks states,
 * moments and poses after a counted number of steps. Write puts the content there, Make turns a
 * controller's name into an active object with an Animator, and Steps moves time on by a sixtieth
 * of a second per step. Moments the animator reports are gathered in `story`. Poses are asked for
 * separately, with ShowPose or Show.
 */
#include "engine/motion/Animator.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/content/Templates.h"
#include "engine/frame/Clock.h"
#include "engine/motion/AnimatedObjects.h"
#include "engine/motion/Animations.h"
#include "engine/motion/Animators.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"

namespace {

struct AnimatorTest : testing::Test {
    std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "animator-test";
    Clock clock;
    PhaseList phases;
    Container process;
    Kinds kinds;
    Templates templates{folder, kinds};
    Animations animations{templates};
    Scenes scenes{clock, phases, process};
    Scene& scene = scenes.Add("Park");
    std::string story;
    Subscription listening;

    AnimatorTest() {
        process.Bind(clock);
        process.Bind(animations);
        process.Bind(phases);
        process.Make<Animators>(clock);
        // The folder has a fixed name, so content written by an earlier test or run would
        // otherwise still be found.
        std::filesystem::remove_all(folder);
        // Body comes first and Arm second, which is why the tests read Body from pose[0] and Arm
        // from places[1].
        Write("Skeleton",
              R"({ "joints": [{ "name": "Body" }, { "name": "Arm", "parent": "Body", "at": [0, 1, 0] }] })");
        Write("clips/Still", R"({ "length": 1, "loops": true })");
        Write("clips/Walk", R"({ "length": 1, "loops": true, "moments": { "Step": [0, 0.5] },
            "parts": { "Body": { "move": [[0, 0, 0, 0], [0.5, 0, 2, 0], [1, 0, 0, 0]] } } })");
        Write("clips/Wave", R"({ "length": 0.5, "moments": { "Hello": [0.25], "Done": [0.5] },
            "parts": { "Arm": { "turn": [[0, 0, 0, 0], [0.5, 0, 0, 90]] } } })");
        // Wave goes to Idle by "then", while Jump goes back to what played before it by "returns".
        // Pick chooses one clip in Idle but mixes the two in Mixed.
        Write("controllers/Guest", R"({ "first": "Idle", "parameters": { "WalkSpeed": 1, "Pick": 0 }, "states": {
            "Idle": { "clips": ["Still", "Walk"], "pick": "Pick" },
            "Walk": { "clips": ["Walk"], "speed": "WalkSpeed", "fade": 0 },
            "Wave": { "clips": ["Wave"], "then": "Idle", "fade": 0 },
            "Jump": { "clips": ["Wave"], "returns": true },
            "Mixed": { "clips": ["Still", "Walk"], "blend": "Pick", "fade": 0 } } })");
        Write("controllers/Tube", R"({ "base": "Guest", "parameters": { "Pick": 1 }, "states": {
            "Float": { "clips": ["Still"] } } })");
    }
    void Write(const std::string& name, const std::string& text) {
        const std::filesystem::path file = folder / "animations" / (name + ".json");
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file) << text;
    }
    Animator& Make(const std::string& controller) {
        // Made inactive, so that the controller is named and the listener in place before
        // activation.
        Object& object = scene.Root().AddChild("guest", false);
        Animator& animator = object.Add<Animator>();
        animator._controller = controller;
        listening = animator.OnMoment([this](const std::string& moment) { story += moment + " "; });
        object.SetActive(true);
        return animator;
    }
    void Steps(int count) {
        for (int i = 0; i < count; ++i) scenes.Step();
    }
};

TEST_F(AnimatorTest, ATriggerWaitsForTheNextStepAndCanBeTakenBack) {
    Animator& animator = Make("Guest");
    animator.SetTrigger("Wave");
    animator.ResetTriggers();
    animator.SetTrigger("Walk");
    EXPECT_TRUE(animator.IsTriggered("Walk"));
    EXPECT_EQ(animator.State(), "Idle");
    Steps(1);
    EXPECT_EQ(animator.State(), "Walk");
    EXPECT_FALSE(animator.IsTriggered("Walk"));
    EXPECT_THROW(animator.SetTrigger("Dance"), std::invalid_argument);
}

TEST_F(AnimatorTest, MomentsComeInTimeAndWhatFollowsFollows) {
    Animator& animator = Make("Guest");
    animator.Play("Wave");
    // Hello stands at 0.25 s, which is step 15, and Done at the clip's end, step 30. In that same
    // step the state becomes Idle.
    Steps(14);
    EXPECT_EQ(story, "");
    Steps(1);
    EXPECT_EQ(story, "Hello ");
    Steps(15);
    EXPECT_EQ(story, "Hello Done ");
    EXPECT_EQ(animator.State(), "Idle");
}

TEST_F(AnimatorTest, AfterAJumpItGoesOnAsBefore) {
    Animator& animator = Make("Guest");
    animator.Play("Walk");
    animator.Play("Jump");
    Steps(10);
    // Starts the half second over, so 29 more steps still jump and the 30th ends it. The state to
    // return to must stay Walk; remembering the Jump that was cut short would lead back into a
    // jump.
    animator.Play("Jump");
    Steps(29);
    EXPECT_EQ(animator.State(), "Jump");
    Steps(1);
    EXPECT_EQ(animator.State(), "Walk");
}

TEST_F(AnimatorTest, StepsFollowTheSpeed) {
    Animator& animator = Make("Guest");
    animator.Play("Walk");
    // The moments at 0, 0.5 and 1 s have passed. At double speed the next 60 steps cover two
    // seconds of the clip, from just after 1 to just after 3, and bring four more: 1.5, 2, 2.5 and
    // 3.
    Steps(61);
    EXPECT_EQ(story, "Step Step Step ");
    animator.Set("WalkSpeed", 2);
    animator.SetTrigger("Walk"); // it walks already, and goes on with the same step
    Steps(60);
    EXPECT_EQ(story, "Step Step Step Step Step Step Step ");
    animator.Set("WalkSpeed", 0);
    Steps(600);
    EXPECT_EQ(story.size(), 35u);
}

TEST_F(AnimatorTest, TwoClipsAreMixed) {
    Animator& animator = Make("Guest");
    animator.Play("Mixed");
    Steps(30); // the second one has moved by 2
    std::vector<PartPose> pose(2);
    // Still holds 0 and Walk stands at 2, so a quarter gives 0.5. A part of 7 counts as 1.
    for (const auto& [part, height] : {std::pair(0.f, 0.f), {0.25f, 0.5f}, {1.f, 2.f}, {7.f, 2.f}}) {
        animator.Set("Pick", part);
        animator.ShowPose(pose);
        EXPECT_NEAR(pose[0].move.y, height, 0.01f) << part;
    }
}

TEST_F(AnimatorTest, PosesAreMadeForWhoAsks) {
    Animator& animator = Make("Guest");
    animator.Play("Wave");
    Steps(30 + 60);
    std::vector<PartPose> pose(2);
    animator.Play("Wave");
    // 29 of Wave's 30 steps turn the arm by almost 90 degrees about z. The shoulder is at (0, 1,
    // 0), and the point one below it swings to about (1, 1, 0).
    Steps(29);
    animator.ShowPose(pose);
    std::vector<Mat4> places(2);
    animations.Characters().Place(pose, places);
    const Vec3 hand = Vec3(places[1] * Vec4(0, -1, 0, 1));
    EXPECT_NEAR(hand.x, 1, 0.02);
    EXPECT_NEAR(hand.y, 1, 0.1);
}

TEST_F(AnimatorTest, AnotherControllerGoesOnWithTheSameStep) {
    Animator& animator = Make("Guest");
    animator.Set("WalkSpeed", 0.5f);
    animator.Play("Walk");
    // At half speed this is about 0.26 s of the clip, past the moment at 0. With the 30 steps
    // after the change it is at about 0.51, just past the second one.
    Steps(31);
    animator.SetController("Tube");
    EXPECT_EQ(animator.State(), "Walk");
    EXPECT_EQ(animator.Get("WalkSpeed"), 0.5f);
    Steps(30);
    EXPECT_EQ(story, "Step Step ");
    animator.Play("Float");
    // Guest has no Float, so the animator falls back to the first state.
    animator.SetController("Guest");
    EXPECT_EQ(animator.State(), "Idle");
}

TEST_F(AnimatorTest, MovesObjectsFromTheirPlacesAtRest) {
    Write("clips/Open", R"({ "length": 0.5, "parts": { "Lid": { "move": [[0, 0, 0, 0], [0.5, 0, 1, 0]] } } })");
    Write("controllers/Jar",
          R"({ "isCharacter": false, "first": "Open", "states": { "Open": { "clips": ["Open"] } } })");
    Object& jar = scene.Root().AddChild("jar", false);
    Object& lid = jar.AddChild("Lid");
    // The clip's end adds 1 to this 3. The clip neither loops nor leads on, so it still holds that
    // end after twice its length.
    lid.SetLocalPosition({0, 3, 0});
    jar.Add<Animator>()._controller = "Jar";
    auto& objects = jar.Add<AnimatedObjects>();
    jar.SetActive(true);
    Steps(60);
    objects.Show(1);
    EXPECT_NEAR(lid.LocalPosition().y, 4, 1e-5);
}

TEST_F(AnimatorTest, WhatBeginsLaterIsOverEarlier) {
    Animator& animator = Make("Guest");
    // The 0.6 is a part of the clip, so it begins at 0.3 s with 12 steps left: 9 are too few, 18
    // enough.
    animator.Play("Wave", 0.6f); // the moment at its half is over
    Steps(9);
    EXPECT_EQ(animator.State(), "Wave");
    Steps(9);
    EXPECT_EQ(animator.State(), "Idle");
    EXPECT_EQ(story, "Done ");
}

TEST_F(AnimatorTest, WrongContentIsRefused) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({ "first": "Idle", "states": { "Idle": { "clips": ["Nothing"] } } })", "Nothing"},
        {R"({ "first": "Idle", "states": { "Idle": { "clips": ["Walk"], "speed": "Haste" } } })", "'Haste'"},
        {R"({ "first": "Idle", "states": { "Idle": { "clips": ["Walk"], "then": "Run" } } })", "'Run'"},
        {R"({ "first": "Idle", "states": { "Idle": { "clips": ["Tail"] } } })", "'Tail'"},
    };
    Write("clips/Tail", R"({ "parts": { "Tail": { } } })");
    int number = 0;
    for (const auto& [text, complaint] : cases) {
        // A name of its own for each case, so that none can be answered with the content of the
        // one before.
        const std::string name = "Bad" + std::to_string(number++);
        Write("controllers/" + name, text);
        try {
            animations.Controller(name);
            FAIL() << text;
        } catch (const std::exception& error) {
            EXPECT_NE(std::string(error.what()).find(complaint), std::string::npos) << error.what();
        }
    }
}

// Loads the controllers of the real assets without playing them, as loading alone already refuses
// wrong clips, parameters and states.
TEST(Animations, AllInAssetsCanBePlayed) {
    Kinds kinds;
    Templates templates(SPLASHVALE_SOURCE_ASSETS, kinds);
    Animations animations(templates);
    for (const std::string& name : templates.NamesIn("animations/controllers"))
        EXPECT_NO_THROW(animations.Controller(std::filesystem::path(name).filename())) << name;
}

} // namespace
