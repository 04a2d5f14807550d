#include "park/bar/SBarStation.h"

#include "engine/motion/Tweens.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/Turning.h"
#include "park/characters/WalkableInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"

void BarStationInfo::Construct() { StationInfo = Owner().Find<::StationInfo>(); }

void SBarStation::OnInfoRegistered(BarStationInfo& info) {
    info.LifetimeDisposables.Add(info.StationInfo->VisitorArrived.Subscribe([this, &info](bool hasArrived) {
        VisitorInfo* visitor = info.StationInfo->CurrentVisitor;
        if (hasArrived && visitor) OnVisitorArrived(*visitor, info);
    }));
}

void SBarStation::OnVisitorArrived(VisitorInfo& visitor, const BarStationInfo& bar) const {
    visitor.CharacterInfo->State.Set(CharacterState::Idle);
    visitor.CharacterInfo->Animator->SetSit();
    StopTurning(*visitor.CharacterInfo->WalkableComponent);
    visitor.CharacterInfo->WalkableComponent->Agent->SetEnabled(false); // until it is sent somewhere else
    Object& body = visitor.Owner();
    _tweens->MoveInWorld(body, bar.SitPoint->Position(), 0.2);
    Vec3 toBartender = bar.StationInfo->EmployeePoint->Position() - body.Position();
    toBartender.y = 0;
    body.SetRotation(LookingAlong(toBartender));
}
