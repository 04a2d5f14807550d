#include "park/aerotube/SAeroTubeStation.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tweens.h"
#include "engine/world/particles/ParticleSystem.h"
#include "park/buildings/BuildingComponent.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/Turning.h"
#include "park/characters/WalkableInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/employees/OutfitBuffInfluenceInfo.h"
#include "park/service/NextVisitor.h"
#include "park/speech/SpeechBubble.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<AerotubeStationInfo> aerotubeStationInfoKind;
static const ContentKind<SAeroTubeStation> sAeroTubeStationKind;

static constexpr float Landing = 0.5f; // seconds at the end of a flight

void AerotubeStationInfo::Construct() { StationInfo = Owner().Find<::StationInfo>(); }

void AerotubeStationInfo::CheckSettings(const ContentCheck& check) const {
    if (TubeAnimator) TubeAnimator->CheckState(check, "Open", "/TubeAnimator");
}

void SAeroTubeStation::OnInfoRegistered(AerotubeStationInfo& info) {
    StationInfo& station = *info.StationInfo;
    Subscriptions& lifetime = station.LifetimeDisposables;
    lifetime.Add(station.ProcessEmployee.Subscribe(
        [this, &info](EmployeeInfo* employee) { StartTask("serve", ProcessEmployee(employee, &info)); }));
    lifetime.Add(station.IsAvailable.Subscribe([this, &station](bool) { TakeVisitor(station); }));
    lifetime.Add(station.QueueInfo->VisitorReady.Subscribe([this, &station](VisitorInfo*) { TakeVisitor(station); }));
    lifetime.Add(FirstTrue(station.IsUnlocked, [&station] { station.QueueInfo->CrossQueue.Raise(&station); }));
}

void SAeroTubeStation::TakeVisitor(StationInfo& station) {
    VisitorInfo* visitor = TakeNextVisitor(station);
    if (!visitor) return;
    if (visitor->WantsToBeDestroyed)
        visitor->LeavePark(station.BuildingInfo->StationType());
    else
        StartTask("to the tube", SendVisitorToStation(&_needs->tweens, visitor, &station));
}

Task<> SAeroTubeStation::ProcessEmployee(EmployeeInfo* employee, AerotubeStationInfo* info) {
    StationInfo& station = *info->StationInfo;
    const StationType type = station.BuildingInfo->StationType();
    CharacterInfo& worker = *employee->CharacterInfo;
    worker.State.Set(CharacterState::Idle);
    TurnTo(_needs->tweens, *worker.WalkableComponent, ForwardOf(station.EmployeePoint->Rotation()), 0.3);

    // VisitorArrived still tells of the last visitor while nobody holds the spot, hence one wait after the other.
    co_await Until{[&] { return station.VisitorArrived.Get(); }};
    co_await Until{[&] { return station.CurrentVisitor != nullptr; }};
    VisitorInfo* visitor = station.CurrentVisitor;
    CharacterInfo& guest = *visitor->CharacterInfo;
    co_await Until{[&] { return guest.State.Get() == CharacterState::Idle; }};
    visitor->SpeechBubble->Hide();

    const float duration = station.BuildingInfo->BuildingComponent->ProcessingDuration();
    const float work = duration / employee->OutfitBuffInfluenceInfo->OutfitServiceSpeedMultiplier();
    const bool staysToTheEnd = std::abs(duration - work) < 0.01f;
    if (!staysToTheEnd) station.NeedService.Set(false);

    if (visitor->WantsToBeDestroyed) {
        station.CurrentVisitor = nullptr;
        station.IsAvailable.Set(true);
        guest.OnServingFinished.Raise(&station);
        station.VisitorServed.Raise(visitor);
        station.NeedService.Set(false);
        worker.OnServingFinished.Raise(&station);
        worker.State.Set(CharacterState::Sleeping);
        co_return;
    }

    guest.CurrentStation = &station;
    station.VisitorServingStarted.Raise(visitor);
    guest.OnServingStarted.Raise(&station);
    worker.CurrentStation = &station;
    StartTask("attend", EmployeeProcessingPart(employee, &station, work, !staysToTheEnd));
    co_await VisitorProcessingPart(visitor, info, duration);

    station.CurrentVisitor = nullptr;
    station.IsAvailable.Set(true);
    guest.OnServingFinished.Raise(&station);
    guest.MoveToNextStation.Raise(type);
    station.VisitorServed.Raise(visitor);
    co_await Frames{1};
    if (!station.CurrentVisitor) station.NeedService.Set(staysToTheEnd && SomebodyWaits(station));
    if (staysToTheEnd) worker.OnServingFinished.Raise(&station);
}

Task<> SAeroTubeStation::EmployeeProcessingPart(EmployeeInfo* employee, StationInfo* station, float duration,
                                                bool triggerEnding) {
    static constexpr double Before = 1, After = 1; // seconds, while the visitor walks in and out
    CharacterInfo& worker = *employee->CharacterInfo;
    if (employee->OutfitBuffInfluenceInfo->DrawInstantService()) {
        station->CurrentVisitor->LastServedInstantly = true;
    } else {
        co_await Seconds{Before};
        worker.ShowProcessing.Raise(duration);
        co_await Seconds{static_cast<double>(duration) + After};
    }
    if (triggerEnding) worker.OnServingFinished.Raise(station);
}

Task<> SAeroTubeStation::VisitorProcessingPart(VisitorInfo* visitor, AerotubeStationInfo* info, float duration) {
    co_await VisitorWalkIn(visitor, info);
    StartTask("float", DoVisitorAnimation(visitor, info, duration));
    co_await Seconds{static_cast<double>(duration)};
    co_await VisitorWalkOut(visitor, info);
}

Task<> SAeroTubeStation::VisitorWalkIn(VisitorInfo* visitor, AerotubeStationInfo* info) {
    visitor->CharacterInfo->WalkableComponent->Agent->SetEnabled(false);
    visitor->CharacterInfo->Animator->SetWalk();
    _needs->tweens.MoveInWorld(visitor->Owner(), info->StandPoint->Position(), 1).With(Ease::InOutSine);
    info->TubeAnimator->Play("Open");
    co_await Seconds{1};
    _needs->tweens.TurnInWorld(visitor->Owner(), info->StandPoint->Rotation(), 0.5).With(Ease::InOutSine);
    co_await Seconds{0.52};
}

// Up and down on the wind, swaying about the middle of the tube.
static void AnimateVisitor(Object& body, const AerotubeStationInfo& info, float time, float duration) {
    static constexpr float Base = 0.65f, Sway = 0.35f; // units
    static constexpr float Lean = -30, Wobble = 11;    // degrees
    static constexpr float Bobs = 8, BobsLast = 12.5f; // so many in so many seconds
    const float phase = 2 * std::numbers::pi_v<float> * time / duration;
    const float bobs = std::floor(duration / BobsLast * Bobs);
    const float height =
        std::clamp((std::sin(phase * (bobs + 0.5f) - std::numbers::pi_v<float> / 2) + 1) / 2, 0.f, 1.f);
    const float sway = Sway * std::sin(phase * (bobs + 1));
    const float yaw = AnglesOf(info.StandPoint->Rotation()).y;
    body.SetRotation(Turned({Lean * height, yaw + Wobble * std::sin(phase * bobs), AnglesOf(body.Rotation()).z}));
    body.SetPosition(info.StandPoint->Position() + Vec3(sway, Base + height * info.FlyHeight, sway));
}

Task<> SAeroTubeStation::DoVisitorAnimation(VisitorInfo* visitor, AerotubeStationInfo* info, float duration) {
    CharacterAnimator& animator = *visitor->CharacterInfo->Animator;
    if (duration < 1) {
        animator.SetIdle();
        co_return;
    }
    Object& body = visitor->Owner();
    const float flight = duration - Landing;
    if (info->WindVFX) info->WindVFX->Play();
    animator.SetAeroTube();
    const double began = _needs->clock.GameTime();
    for (float time = 0; time <= flight; time = static_cast<float>(_needs->clock.GameTime() - began)) {
        AnimateVisitor(body, *info, time, flight);
        co_await Frames{1};
    }
    animator.SetAeroTubeEnd();
    _needs->tweens.MoveInWorld(body, info->StandPoint->Position(), static_cast<double>(Landing)).With(Ease::InSine);
    _needs->tweens.TurnInWorld(body, info->StandPoint->Rotation(), static_cast<double>(Landing));
    if (info->WindVFX) info->WindVFX->Stop();
}

Task<> SAeroTubeStation::VisitorWalkOut(VisitorInfo* visitor, AerotubeStationInfo* info) {
    visitor->CharacterInfo->Animator->SetWalk();
    _needs->tweens.MoveInWorld(visitor->Owner(), info->StationInfo->VisitorPoint->Position(), 1).With(Ease::InOutSine);
    info->TubeAnimator->Play("Open");
    co_await Seconds{1};
    visitor->CharacterInfo->WalkableComponent->Agent->SetEnabled(true);
}
