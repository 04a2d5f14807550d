/*
 * Runs the service at a climbing wall: an employee paces at its foot while a visitor climbs a path
 * and comes down again. Attend and DoVisitorAnimation note in ClimbingStationInfo who takes part
 * and when it began, then wait. Meanwhile Show places both bodies from these notes and the time
 * alone. As each wait ends, the coroutine places its body a last time and clears the pointer,
 * which makes Show let go of it.
 */
#include "park/climbing/SClimbingStation.h"

#include <cmath>
#include <numbers>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/BezierPath.h"
#include "engine/scene/Numbers.h"
#include "engine/scene/Vectors.h"

static const ContentKind<ClimbingStationInfo> climbingStationInfoKind;
static const ContentKind<SClimbingStation> sClimbingStationKind;

void ClimbingStationInfo::Construct() { StationInfo = Owner().Find<::StationInfo>(); }

// To and fro at the foot of the wall.
static void PlaceAttendant(Object& attendant, const ClimbingStationInfo& info, double time) {
    static constexpr float Left = 0.7f; // of the way from where it stood, after each step
    static constexpr float Pace = 2.5f, FirstPhase = std::numbers::pi_v<float> / 6;
    const auto seconds = static_cast<float>(time - info.AttendBegan);
    // The sine starts at 0.5, so with a distance of 0.6 the pacing begins 0.3 units aside. A full
    // round takes about 2.5 seconds.
    const float aside = info.EmployeeWalkDistance * std::sin(FirstPhase + Pace * seconds);
    const Vec3 wanted = info.StationInfo->EmployeePoint->ToWorld({aside, 0, 0});
    // The weight of the starting place fades with time and not with frames: 0.7 after one step,
    // 0.49 after two. So the attendant glides into the pacing without a jump, at any frame rate.
    const Vec3 place = glm::mix(wanted, info.AttendedFrom, std::pow(Left, seconds * Clock::StepsPerSecond));
    attendant.SetPosition(With(place, {.y = info.AttendedFrom.y}));
}

Task<> SClimbingStation::Attend(EmployeeInfo* employee, ClimbingStationInfo* info, float duration) {
    CharacterInfo& worker = *employee->CharacterInfo;
    worker.State.Set(CharacterState::Processing);
    worker.WalkableComponent->Agent->SetEnabled(false);

    Object& body = employee->Owner();
    info->Attendant = body;
    info->AttendedFrom = body.Position();
    info->AttendBegan = _needs->clock.GameTime();
    co_await Seconds{static_cast<double>(duration)};
    PlaceAttendant(body, *info, _needs->clock.GameTime());
    // Cleared before the agent is enabled, so that Show and the agent don't both move the body.
    info->Attendant = nullptr;
    worker.WalkableComponent->Agent->SetEnabled(true);
}

// The visitor first turns as the stand point does, with his back to the wall, and a second later
// turns round to face it. His agent is still off when this ends, as the climb sets his position
// directly.
Task<> SClimbingStation::VisitorWalkIn(VisitorInfo* visitor, ClimbingStationInfo* info) {
    static constexpr double Turn = 0.15;
    const Object& foot = *info->StandPoint;
    visitor->CharacterInfo->WalkableComponent->Agent->SetEnabled(false);
    WalkOffTheGround(*visitor, foot.Position());
    _needs->tweens.TurnInWorld(visitor->Owner(), foot.Rotation(), Turn).ForShow();
    co_await Seconds{1};
    _needs->tweens.TurnInWorld(visitor->Owner(), LookingAlong(-ForwardOf(foot.Rotation())), Turn).ForShow();
}

// Facing the wall, which the normal of the path points away from.
static void PlaceClimber(Object& climber, const ClimbingStationInfo& info, float part) {
    const PathPose pose = info.Path->AtPart(part);
    climber.SetPosition(pose.point);
    climber.SetRotation(LookingAlong(-pose.normal, pose.direction));
}

void SClimbingStation::Show(double time) {
    for (const ClimbingStationInfo* info : All<ClimbingStationInfo>()) {
        if (info->Attendant) PlaceAttendant(*info->Attendant, *info, time);
        // A duration of exactly 1 makes ClimbTime 0, which must not be divided by.
        if (!info->Climber || info->ClimbTime == 0) continue;
        const double ways = (time - info->ClimbBegan) / info->ClimbTime;
        // Counts ways: 0 is the foot, 1 the top, 2 the foot again. At 1.5 the part is 0.5, halfway
        // down.
        PlaceClimber(*info->Climber, *info, static_cast<float>(ways < 1 ? ways : 2 - ways));
    }
}

Task<> SClimbingStation::DoVisitorAnimation(VisitorInfo* visitor, ClimbingStationInfo* info, float duration) {
    CharacterAnimator& animator = *visitor->CharacterInfo->Animator;
    // Too short for a climb: ClimbTime would come out negative below.
    if (duration < 1) {
        animator.SetIdle();
        co_return;
    }
    const float speed = animator.GetFloatValue("Speed");
    const Vec2 times = info->MinMaxTimeIntervals, speeds = info->MinMaxAnimationSpeed;
    // The longer the service, the slower the hands and feet: with the default ranges, 10 seconds
    // give a speed of 1. The old speed is put back at the end.
    animator.SetFloatValue("Speed", Remap(duration, times.x, times.y, speeds.x, speeds.y));

    info->Climber = visitor->Owner();
    info->ClimbBegan = _needs->clock.GameTime();
    // Up and down together take a second less than the duration: 10 seconds give 4.5 each way.
    info->ClimbTime = static_cast<double>(duration) / 2 - 0.5;
    animator.SetClimbUp();
    co_await Seconds{info->ClimbTime};
    animator.SetClimbDown();
    co_await Seconds{info->ClimbTime};
    PlaceClimber(visitor->Owner(), *info, 0);
    // Must come before the turn below, or Show would go on setting the rotation against the tween.
    info->Climber = nullptr;
    animator.SetFloatValue("Speed", speed);
    animator.SetIdle();
    _needs->tweens.TurnInWorld(visitor->Owner(), info->StandPoint->Rotation(), 0.4).ForShow();
}
