#include "park/bar/SBarStation.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/Turning.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<BarStationInfo> barStationInfoKind;
static const ContentKind<SBarStation> sBarStationKind;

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
    Vec3 toBartender = bar.StationInfo->EmployeePoint->Position() - visitor.Owner().Position();
    toBartender.y = 0;
    StepOnto(_needs->tweens, *visitor.CharacterInfo->WalkableComponent, bar.SitPoint->Position(),
             LookingAlong(toBartender));
}
