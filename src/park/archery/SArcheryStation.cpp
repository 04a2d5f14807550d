#include "park/archery/SArcheryStation.h"

#include <cmath>
#include <numbers>

#include "engine/content/ContentKind.h"

static const ContentKind<SArcheryStation> sArcheryStationKind;

static constexpr int Shots = 3;                          // a visit
static constexpr double Drawing = 1.5, Lowering = 1.667; // seconds of each, as in the clip "Archery"

double SArcheryStation::PlaySeconds() const { return Shots * (Drawing + Lowering); }

void SArcheryStation::ShowDirty(ArcheryStationInfo& spot, bool isDirty) const {
    if (!isDirty) spot.EnableCleanView();
}

Task<> SArcheryStation::Play(VisitorInfo* visitor, ArcheryStationInfo* spot) {
    visitor->CharacterInfo->State.Set(CharacterState::Idle);
    visitor->CharacterInfo->Animator->SetArchery();
    _needs->tweens.TurnInWorld(visitor->Owner(), spot->StationInfo->VisitorPoint->Rotation(), 0.5);
    for (int shot = 0; shot < Shots; ++shot) co_await Shot(visitor, spot);
}

Task<> SArcheryStation::Shot(VisitorInfo* visitor, ArcheryStationInfo* spot) {
    static constexpr double Flight = 0.15;
    Object& bow = *spot->Bow;
    bow.SetParent(visitor->CharacterInfo->Animator->GetHardpoint(AnimationHardpointType::Bow), false);
    bow.SetLocalPosition(Vec3(0));
    bow.SetLocalRotation(Quat(1, 0, 0, 0));
    bow.SetActive(true);
    co_await Seconds{Drawing};

    const Vec3 from = bow.Position(), aim = Aim(*spot);
    Object& arrow = spot->AddArrow(from, LookingAlong({0, 1, 0}, aim - from));
    _needs->tweens.MoveInWorld(arrow, aim, Flight).With(Ease::Linear);
    _needs->tweens.PunchScale(*spot->Target, Vec3(0.2f), 0.4, 1, 1).After(Flight);
    co_await Seconds{Lowering};
    bow.SetActive(false);
}

// Anywhere on the target, with the same chance.
Vec3 SArcheryStation::Aim(const ArcheryStationInfo& spot) const {
    const float distance = spot.TargetRadius * std::sqrt(_needs->random.Range("ArrowDistance", 0, 1));
    const float angle = _needs->random.Range("ArrowAngle", 0, 2 * std::numbers::pi_v<float>);
    return spot.TargetCenter->ToWorld({distance * std::cos(angle), 0, distance * std::sin(angle)});
}
