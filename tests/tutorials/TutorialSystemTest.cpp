#include "tutorials/TutorialSystem.h"

#include <gtest/gtest.h>

#include <deque>

#include "core/pool/MPool.h"
#include "engine/widgets/Button.h"
#include "start/process/AddSaves.h"
#include "support/PassingFolder.h"
#include "support/Showing.h"
#include "tutorials/LessonGuard.h"
#include "tutorials/QueuedTutorial.h"
#include "ui/base/IMovablePointOwner.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/fade/FadeScreen.h"

namespace {

struct Lessons : TutorialSystem {
    bool canOpen = false, isLocked = false;
    bool CanOpenFader() const override { return canOpen; }
    void LockInteractive() override { isLocked = true; }
    void UnlockInteractive() override { isLocked = false; }
    using TutorialSystem::Add;
    using TutorialSystem::SubscribeAll;
};

struct Lesson : QueuedTutorial {
    Lesson(TutorialSystem& system, QueuedEventsController& queue, bool isOver)
        : QueuedTutorial(system, queue), isOver(isOver) {}
    bool isOver, isPlaying = false;
    bool IsNotEnded() const override { return !isOver; }
    void Subscribe() override { AddEvent({"LevelUpgradeTutorial", 70}); }
    void StartTutorial() override { isPlaying = true; }
    using BaseTutorial::_arrow, BaseTutorial::Hold, BaseTutorial::Run;
};

struct TutorialSystemTest : testing::Test, IMovablePointOwner {
    std::deque<Lesson> made;
    PassingFolder folder;
    Showing showing;
    MUI& ui = showing.AddWindows();
    FadeScreen& fader = ui.GetWindow<FadeScreen>();
    MPool& pool = showing.scene->container.Bind(showing.scene->Root().AddChild("Pool").Add<MPool>());
    Lessons* lessons = nullptr;
    Object& target = showing.Put("widgets/Button", {200, 300});
    Rect& point = *showing.Put("widgets/Text", {0, 0}).Find<Rect>();
    int shown = 0;

    TutorialSystemTest() {
        AddSaves(showing.process, folder.path, false);
        lessons = &showing.scene->Root().AddChild("Lessons").Add<Lessons>();
    }
    Rect& MovablePoint() override { return point; }
    void Show() {
        lessons->WaitAndShow(target, TutorialName::None, [this] { ++shown; });
    }
    QueuedEventsController& Queue() const { return showing.scene->container.Get<QueuedEventsController>(); }
    Lesson& AddLesson(bool isOver = false) {
        Lesson& lesson = made.emplace_back(*lessons, Queue(), isOver);
        lessons->Add(lesson);
        return lesson;
    }
};

TEST_F(TutorialSystemTest, ASpotlightWaitsForItsMomentAndLocksTheParkUntilItGoes) {
    Show();
    EXPECT_TRUE(lessons->isLocked);
    showing.Wait(1);
    EXPECT_FALSE(fader.IsOpened.Get());
    lessons->canOpen = true;
    showing.Wait(0.1);
    EXPECT_TRUE(fader.IsOpened.Get());
    EXPECT_EQ(shown, 1);

    lessons->SetWindowFadeOutDur(0.15f);
    lessons->HideWindow();
    EXPECT_FALSE(lessons->isLocked);
    showing.Wait(0.2);
    EXPECT_FALSE(fader.IsOpened.Get());
}

TEST_F(TutorialSystemTest, NothingOpensInAParkThatHasEnded) {
    showing.process.park.Begin(showing.scene->life.Token());
    Show();
    showing.process.park.End();
    lessons->canOpen = true;
    showing.Wait(1);
    EXPECT_FALSE(fader.IsOpened.Get());
    EXPECT_EQ(shown, 0);
}

TEST_F(TutorialSystemTest, ARectangleOfLightGoesFromTargetToTarget) {
    const Rect& light = *fader._rectangleMode->Owner().Find<Rect>();
    lessons->canOpen = true;
    lessons->WaitAndShowRect({300, 100}, 20, target, TutorialName::None, {});
    showing.Wait(1);
    EXPECT_EQ(light.Size(), Vec2(300, 100));
    EXPECT_LT(glm::distance(light.AnchoredPosition(), Vec2(200, 300)), 0.1f);
    lessons->ReanimateToRect({50, 60}, 5, showing.Put("widgets/Button", {-200, -300}), TutorialName::None);
    EXPECT_EQ(light.Size(), Vec2(50, 60));
    EXPECT_LT(glm::distance(light.AnchoredPosition(), Vec2(-200, -300)), 0.1f);
    lessons->HideWindowFast();
    EXPECT_FALSE(fader.IsOpened.Get());
    EXPECT_FALSE(lessons->isLocked);
}

TEST_F(TutorialSystemTest, AnArrowStandsAboveWhatItPointsAt) {
    const Ref<UIArrow> arrow = lessons->ShowArrowAt(*target.Find<Rect>(), *this);
    EXPECT_EQ(point.AnchoredPosition(), Vec2(200, 300 + target.Find<Rect>()->Size().y / 2 + 10));
    lessons->HideArrow(arrow);
    lessons->HideArrow(arrow);
    EXPECT_FALSE(arrow);
}

TEST_F(TutorialSystemTest, AnArrowMakesWayForTheNextOneInItsWindow) {
    const Ref<UIArrow> before = lessons->ShowArrowBelow(*target.Find<Rect>(), *this);
    const Ref<UIArrow> next = lessons->ShowArrowAt(*target.Find<Rect>(), *this);
    EXPECT_FALSE(before);
    EXPECT_TRUE(next);
}

TEST_F(TutorialSystemTest, AnArrowStaysAtItsButtonWhenTheWindowChangesItsShape) {
    Rect& button = *target.Find<Rect>();
    const Ref<UIArrow> arrow = lessons->ShowArrowAt(button, *this);
    const auto aside = [&] { return arrow->Owner().Position().x - button.MiddleOnScreen().x; };
    EXPECT_NEAR(aside(), 0, 1);
    showing.process.screen.Size.Set({1920, 1080});
    button.SetAnchoredPosition({-900, 100}); // as buttons of the main screen do
    showing.Wait(0.1);
    EXPECT_NEAR(aside(), 0, 1);
}

TEST_F(TutorialSystemTest, EachTutorialWaitsForItsTurn) {
    const QueuedEventsController& queue = Queue();
    Lesson &over = AddLesson(true), &first = AddLesson(), &second = AddLesson();
    lessons->SubscribeAll();
    EXPECT_TRUE(first.isPlaying);
    EXPECT_TRUE(queue.IsCurrentEventGlobal());
    EXPECT_FALSE(second.isPlaying);
    first.End();
    EXPECT_TRUE(second.isPlaying);
    second.End();
    EXPECT_FALSE(over.isPlaying);
    EXPECT_FALSE(queue.HasCurrentEvent());
}

// What locks it meanwhile stands for a window's cross, or the time.
struct LessonGuardTest : TutorialSystemTest {
    static constexpr double Soon = LessonGuard::Patience + 1;
    Lesson& lesson = AddLesson();
    std::string givenBack;

    LessonGuardTest() {
        lessons->canOpen = true;
        lesson.Subscribe();
        for (const char letter : {'a', 'b'}) lesson.Hold([this, letter] { givenBack += letter; });
    }
    bool IsOver() const { return givenBack == "ba" && !Queue().HasCurrentEvent() && !lessons->isLocked; }
};

Task<> Fail() {
    co_await Frames{1};
    throw std::runtime_error("something is missing");
}

TEST_F(LessonGuardTest, WhatCanBeUsedStaysLitForAsLongAsItTakes) {
    Show();
    showing.Wait(Soon * 4);
    EXPECT_TRUE(fader.IsOpened.Get());
    EXPECT_EQ(givenBack, "");
    target.Find<Button>()->SetInteractable(false);
    showing.Wait(Soon);
    EXPECT_TRUE(IsOver());
    EXPECT_FALSE(fader.IsOpened.Get());
}

TEST_F(LessonGuardTest, ALightThatHasLostItsTargetGoes) {
    Show();
    showing.Wait(1);
    target.SetActive(false);
    showing.Wait(Soon);
    EXPECT_TRUE(IsOver());
}

TEST_F(LessonGuardTest, ALessonMustShowSomething) {
    showing.Wait(LessonGuard::Patience / 2);
    lesson._arrow = lessons->ShowArrowAt(*target.Find<Rect>(), *this);
    showing.Wait(Soon * 2);
    EXPECT_EQ(givenBack, "");
    lessons->HideArrow(lesson._arrow);
    showing.Wait(Soon);
    EXPECT_TRUE(IsOver());
}

TEST_F(LessonGuardTest, ALessonThatFailsGivesBackWhatItHolds) {
    lesson.Run("teach", Fail());
    showing.Wait(0.1);
    EXPECT_TRUE(IsOver());
    EXPECT_FALSE(lessons->Guard().IsLessonOn().Get());
}

} // namespace
