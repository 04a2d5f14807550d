/*
 * Checks how employees are called, wait, come out of their boxes, hurry and are cheered. The
 * fixture builds a bar before the park opens and keeps its station in spot; Add puts employees at
 * a chosen distance from the station's employee point. The tests open the park first, then add or
 * hire people and set NeedService, the number of employees or a buff. What is only shown, such as
 * animations and hops, is brought up to date by LookAtPark or Tweens before it is read.
 */
#include <gtest/gtest.h>

#include "engine/motion/Animator.h"
#include "engine/motion/Tweens.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/employees/AssistantInfo.h"
#include "park/employees/OutfitBuffInfluenceInfo.h"
#include "park/employees/PushableCharacterInfo.h"
#include "park/employees/SEmployee.h"
#include "park/employees/SUnpacking.h"
#include "park/employees/UnpackingInfo.h"
#include "park/levels/Level.h"
#include "park/marks/ParkMarks.h"
#include "support/TestPark.h"
#include "view/tapping/MouseClickableObject.h"

namespace {

struct EmployeesTest : testing::Test, TestPark {
    // Members are made in the order of their declaration, after the park of the base class, so bar
    // has to stay above spot, which is found below it.
    BuildingInfo& bar = Build({.type = StationType::Bar, .at = {20, 0, 0}});
    StationInfo& spot = *bar.Owner().FindBelow<StationInfo>();

    // A negative distance puts the employee on the other side of the point. The body is made
    // active only after the assistant's part and the position are set, so nothing that runs on
    // activation meets a half-finished employee.
    EmployeeInfo& Add(float distance, bool isAssistant = false) {
        Object& body = process->templates.Instantiate("people/Employee", scene->Root());
        if (isAssistant) body.Add<AssistantInfo>();
        body.SetLocalPosition(spot.EmployeePoint->Position() + Vec3(distance, 0, 0));
        body.SetActive(true);
        EmployeeInfo& employee = *body.Find<EmployeeInfo>();
        employee.UnpackingInfo->UnpackingParams.Set(UnpackingInfo::InitialUnpackingParams);
        return employee;
    }
};

TEST_F(EmployeesTest, TheAssistantIsCalledFirstThenTheNearest) {
    Open();
    // The assistant is the farthest at 20 and still has to be called first. Of the others the one
    // at 3 goes before the one at 8.
    EmployeeInfo& far = Add(8);
    EmployeeInfo& near = Add(3);
    EmployeeInfo& assistant = Add(20, true);
    Pass(0.1);
    ASSERT_EQ(near.CharacterInfo->State.Get(), CharacterState::Sleeping);

    spot.NeedService.Set(true);
    EXPECT_TRUE(assistant.Busy);
    EXPECT_FALSE(near.Busy);
    // The second call comes while the assistant is already busy, so it goes on to the nearest of
    // the rest.
    spot.RenewNeedService();
    EXPECT_TRUE(near.Busy);
    EXPECT_FALSE(far.Busy);
    // A sleeper doesn't set off at once: about 0.7 s pass between the call and the first step.
    EXPECT_NEAR(Until([&] { return near.CharacterInfo->State.Get() == CharacterState::Walking; }), 0.7, 1.5 * Step);
}

TEST_F(EmployeesTest, WhoWaitsDozesUntilHeIsCalled) {
    Open();
    Object& body = process->templates.Instantiate("people/Uniformed", scene->Root());
    body.SetLocalPosition(spot.EmployeePoint->Position() + Vec3(3, 0, 0));
    body.SetActive(true);
    EmployeeInfo& helper = *body.Find<EmployeeInfo>();
    helper.UnpackingInfo->UnpackingParams.Set(UnpackingInfo::InitialUnpackingParams);
    const Animator& moves = *helper.CharacterInfo->Animator->_animator;
    for (int i = 0; i < 7; ++i) {
        Pass(1);
        LookAtPark();
    }
    // After seven seconds of waiting another state than Idle must play. The call has to bring Idle
    // back within 0.1 s.
    EXPECT_NE(moves.State(), "Idle");

    spot.NeedService.Set(true);
    Pass(0.1);
    LookAtPark();
    EXPECT_EQ(moves.State(), "Idle");
    EXPECT_TRUE(helper.Busy);
}

TEST_F(EmployeesTest, WhoIsHiredInPlayWaitsInABox) {
    Open();
    Pass(0.1);
    ASSERT_EQ(Infos<EmployeeInfo>().size(), 1u);
    // The opened park already has one employee, so the amount of 1 makes two: the player at the
    // front of the list and the hired one at the back.
    stats.EmployeeAmount.Set(1);
    ASSERT_EQ(Infos<EmployeeInfo>().size(), 2u);
    const EmployeeInfo& hired = *Infos<EmployeeInfo>().back();
    EXPECT_FALSE(hired.UnpackingInfo->UnpackingParams.Get().IsUnpacked);
    // In the box the employee can't be tapped, only the box can. This collider is switched on when
    // the box is opened.
    EXPECT_FALSE(hired.Owner().Find<MouseClickableObject>()->_collider->IsActive());
    MouseClickableObject* box = nullptr;
    for (MouseClickableObject* thing : scene->All<MouseClickableObject>())
        if (thing->Priority() == RaycastPriority::Box && thing->_collider && thing->_collider->IsActive()) box = thing;
    ASSERT_TRUE(box);
    // The hop is a tween, so it is shown before the height is read; above 1 counts as a hop.
    const auto hops = [this, box] { // for whoever looks
        scene->container.Get<Tweens>().Show();
        return box->Owner().LocalPosition().y > 1;
    };
    // Until gives the seconds that passed, so the first hop is expected after the patience, give
    // or take half a second.
    EXPECT_NEAR(Until(hops), SUnpacking::Patience, 0.5);
    EXPECT_EQ(hired.CharacterInfo->State.Get(), CharacterState::Idle);
    const EmployeeInfo& player = *Infos<EmployeeInfo>().front(); // this was its box before
    const Object &body = *hired.UnpackingInfo->_unpackedVisual, &lid = *box->Owner().FindPath("Lid");
    // Noted before the tap, because the lid must be back at this place once the box is put away.
    const Vec3 closed = lid.LocalPosition();
    // No time passes between the tap and the next checks: the employee counts as unpacked and can
    // be tapped at once, while the body has only begun to grow.
    box->OnPointerUp();
    EXPECT_LT(body.LocalScale().y, 0.1f) << "it grows out of the box";
    EXPECT_EQ(player.UnpackingInfo->UnpackingParams.Get(), UnpackingInfo::InitialUnpackingParams);
    EXPECT_TRUE(hired.UnpackingInfo->UnpackingParams.Get().IsUnpacked);
    EXPECT_TRUE(hired.Owner().Find<MouseClickableObject>()->_collider->IsActive());
    EXPECT_NEAR(Until([&] { return hired.CharacterInfo->State.Get() == CharacterState::Sleeping; }), 1.95, 2.5 * Step);
    EXPECT_EQ(body.LocalScale(), Vec3(1));
    EXPECT_FALSE(box->Owner().IsActive());
    EXPECT_EQ(lid.LocalPosition(), closed) << "for the next one";
}

TEST_F(EmployeesTest, TheCameraIsLedToWhoIsOnTheWay) {
    Open();
    Pass(0.1);
    Add(50);
    const EmployeeInfo& second = Add(51);
    // The leading colons pick the global type, since plain Infos would find the fixture's member
    // template.
    const auto& all = Get<::Infos>().OfType<EmployeeInfo>();
    EXPECT_EQ(SEmployee::FindTargetEmployee(all), Infos<EmployeeInfo>().front()) << "all stand";
    // While nobody walks the first of the list is the target. Whoever walks is preferred, even the
    // last one.
    second.CharacterInfo->State.Set(CharacterState::Walking);
    EXPECT_EQ(SEmployee::FindTargetEmployee(all), &second);
}

TEST_F(EmployeesTest, WhatOutfitsGiveAddsUp) {
    Open();
    OutfitBuffInfluenceInfo& outfit = *Add(5).OutfitBuffInfluenceInfo;
    // The shares are added, 1.1 + 0.2 = 1.3; multiplied they would give 1.1 * 1.2 = 1.32.
    Get<OutfitBuffStats>().EmployeeServiceSpeedMultiplier.Set(1.1f);
    Get<OutfitBuffStats>().EmployeeMotionSpeedMultiplier.Set(1.1f);
    outfit.ApplyServiceSpeedBuff(0.2f);
    outfit.ApplyMoveSpeedBuff(0.2f);
    EXPECT_FLOAT_EQ(outfit.OutfitServiceSpeedMultiplier(), 1.3f);
    EXPECT_FLOAT_EQ(outfit.OutfitMotionSpeedMultiplier().Get(), 1.3f);
    // Here too the values add up: a sum of 1 makes the draw succeed, and the -1 brings it back to
    // 0, where it fails.
    outfit.ApplyInstantBuff(1);
    EXPECT_TRUE(outfit.DrawInstantService());
    outfit.ApplyInstantBuff(-1); // taken off
    EXPECT_FALSE(outfit.DrawInstantService());
}

TEST_F(EmployeesTest, WhoFindsNoFreePlaceSharesOne) {
    Open();
    Pass(0.1);
    stats.EmployeeAmount.Set(20); // for eight places
    // The 20 hired and the player. Nobody may be left out for want of a place.
    EXPECT_EQ(Infos<EmployeeInfo>().size(), 21u);
}

TEST_F(EmployeesTest, WhoIsTappedHurriesForFiveSeconds) {
    Open();
    // From 60 away the walk outlasts the 5 s of hurry, which cover only 5 * 4.5 = 22.5. As an
    // assistant this employee is the first to be called.
    EmployeeInfo& employee = Add(-60, true);
    Pass(0.1);
    spot.NeedService.Set(true);
    ASSERT_GE(Until([&] { return employee.CharacterInfo->State.Get() == CharacterState::Walking; }), 0);
    WalkableInfo& legs = *employee.CharacterInfo->WalkableComponent;
    // The usual speed is 2 * 1.5 = 3 and a tap makes it 3 * 1.5 = 4.5. The acceleration is five
    // times the speed, so 15 and 22.5.
    legs.BaseSpeed.Set(2);
    legs.SpeedMultiplier.Set(1.5f);
    const auto goes = [&legs] { return std::pair(legs.Agent->_speed, legs.Agent->_acceleration); };
    auto& pushed = *employee.Owner().Find<PushableCharacterInfo>();
    pushed.InvokePush();
    EXPECT_EQ(goes(), std::pair(4.5f, 22.5f));
    Pass(3);
    // The second push must not prolong the first: after 3 + 1.9 = 4.9 s the hurry still lasts,
    // after 5.1 s it is over.
    pushed.InvokePush(); // changes nothing
    Pass(1.9);
    EXPECT_EQ(goes(), std::pair(4.5f, 22.5f));
    Pass(0.2);
    EXPECT_EQ(goes(), std::pair(3.f, 15.f));

    pushed.InvokePush();
    // Switching off in the middle of a hurry must take the tap's multiplier back to 1 at once, as
    // no time passes before the check.
    employee.Owner().SetActive(false); // as a guest star who leaves
    employee.Owner().SetActive(true);
    EXPECT_EQ(legs.TapSpeedMultiplier.Get(), 1);
}

TEST_F(EmployeesTest, ThreeQuickTapsAreCheeredOnce) {
    Open();
    EmployeeInfo& employee = Add(5);
    // The scripted values tell how many cheers were drawn. The three taps may use up only 0.1, so
    // the test itself gets 0.2; the tap after the mark has gone takes 0.3, which is then no longer
    // there.
    process->random.Script("Cheer", {0.1, 0.2, 0.3});
    auto& pushed = *employee.Owner().Find<PushableCharacterInfo>();
    for (int i = 0; i < 3; ++i) pushed.InvokePush();
    EXPECT_EQ(process->random.Value("Cheer"), 0.2);
    Pass(ParkMarks::ShownFor + Step);
    pushed.InvokePush();
    EXPECT_NE(process->random.Value("Cheer"), 0.3) << "the next cheer was due";
}

} // namespace
