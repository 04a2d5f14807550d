/*
 * Runs a visit to the wind tube in three steps: walking in, the flight, and walking out. During
 * the flight the visitor's body is shared through the station's info: DoVisitorAnimation sets
 * Flyer, FlightBegan and FlightTime, and Show reads them to place the body. Once Flyer is empty
 * again, tweens bring the body down to the stand point.
 */
#include "park/aerotube/SAeroTubeStation.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Animator.h"
#include "engine/world/particles/ParticleSystem.h"

static const ContentKind<AerotubeStationInfo> aerotubeStationInfoKind;
static const ContentKind<SAeroTubeStation> sAeroTubeStationKind;

static constexpr float Landing = 0.5f; // seconds at the end of a flight

void AerotubeStationInfo::Construct() { StationInfo = Owner().Find<::StationInfo>(); }

void AerotubeStationInfo::CheckSettings(const ContentCheck& check) const {
    if (TubeAnimator) TubeAnimator->CheckState(check, "Open", "/TubeAnimator");
}

Task<> SAeroTubeStation::VisitorWalkIn(VisitorInfo* visitor, AerotubeStationInfo* info) {
    // The agent is switched off before the visitor leaves the ground, as from here on the body is
    // moved by other means.
    visitor->CharacterInfo->WalkableComponent->Agent->SetEnabled(false);
    WalkOffTheGround(*visitor, info->StandPoint->Position());
    if (info->TubeAnimator) info->TubeAnimator->Play("Open");
    co_await Seconds{1};
    _needs->tweens.TurnInWorld(visitor->Owner(), info->StandPoint->Rotation(), 0.5).With(Ease::InOutSine).ForShow();
    // Slightly longer than the turn of 0.5 seconds, so the visitor faces the right way before the
    // flight takes over its rotation.
    co_await Seconds{0.52};
}

static void Blow(const AerotubeStationInfo& info, bool on) {
    if (!info.WindVFX) return;
    for (ParticleSystem* effect : info.WindVFX->Owner().FindAllBelow<ParticleSystem>())
        on ? effect->Play() : effect->Stop();
}

// Up and down on the wind, swaying about the middle of the tube.
static void PlaceFlyer(const AerotubeStationInfo& info, float time) {
    static constexpr float Base = 0.65f, Sway = 0.35f; // units
    static constexpr float Lean = -30, Wobble = 11;    // degrees
    static constexpr float Bobs = 8, BobsLast = 12.5f; // so many in so many seconds
    const float phase = 2 * std::numbers::pi_v<float> * time / info.FlightTime;
    // A whole number of bobs makes the curves end where they should. A flight of 9.5 seconds gives
    // 9.5 / 12.5 * 8 = 6.08, so 6.
    const float bobs = std::floor(info.FlightTime / BobsLast * Bobs);
    // The extra half bob starts the flight at the bottom and ends it at the top, from where the
    // landing goes down. With 6 bobs the sine runs from -1 to 1, so the height goes from 0 to 1.
    const float height =
        std::clamp((std::sin(phase * (bobs + 0.5f) - std::numbers::pi_v<float> / 2) + 1) / 2, 0.f, 1.f);
    // Whole turns, so the sway is 0 at the start and at the end, and the body is then above the
    // stand point.
    const float sway = Sway * std::sin(phase * (bobs + 1));
    const Vec3 standing = AnglesOf(info.StandPoint->Rotation());
    info.Flyer->SetRotation(Turned({Lean * height, standing.y + Wobble * std::sin(phase * bobs), standing.z}));
    info.Flyer->SetPosition(info.StandPoint->Position() + Vec3(sway, Base + height * info.FlyHeight, sway));
}

void SAeroTubeStation::Show(double time) {
    // The time is capped, so a body whose wait ends a little late stays at its last place and
    // doesn't start another bob.
    for (const AerotubeStationInfo* info : All<AerotubeStationInfo>())
        if (info->Flyer) PlaceFlyer(*info, std::min(static_cast<float>(time - info->FlightBegan), info->FlightTime));
}

Task<> SAeroTubeStation::DoVisitorAnimation(VisitorInfo* visitor, AerotubeStationInfo* info, float duration) {
    CharacterAnimator& animator = *visitor->CharacterInfo->Animator;
    // Too short for a flight. This also keeps FlightTime at 0.5 or more, which matters because
    // PlaceFlyer divides by it.
    if (duration < 1) {
        animator.SetIdle();
        co_return;
    }
    Object& body = visitor->Owner();
    Blow(*info, true);
    animator.SetAeroTube();
    info->Flyer = body;
    info->FlightBegan = _needs->clock.GameTime();
    info->FlightTime = duration - Landing;
    co_await Seconds{static_cast<double>(info->FlightTime)};
    // Has to come before the tweens, or Show would go on placing the body while they move it.
    info->Flyer = nullptr;
    animator.SetAeroTubeEnd();
    const Object& floor = *info->StandPoint;
    const double landing = static_cast<double>(Landing);
    // Nobody waits for the landing here. Of a duration of 10 seconds, 9.5 are awaited as flight,
    // and the landing plays on after the method has ended.
    _needs->tweens.MoveInWorld(body, floor.Position(), landing).With(Ease::InSine).ForShow();
    _needs->tweens.TurnInWorld(body, floor.Rotation(), landing).ForShow();
    Blow(*info, false);
}

Task<> SAeroTubeStation::VisitorWalkOut(VisitorInfo* visitor, AerotubeStationInfo* info) {
    if (info->TubeAnimator) info->TubeAnimator->Play("Open");
    co_await SAttendedStation::VisitorWalkOut(visitor, info);
}
