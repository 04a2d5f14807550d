/*
 * Sends a visitor on to its next station whenever the spot raises VisitorServed. CancelService
 * raises that event too, so visitors who give up go on the same way. The station type is read
 * once, at registration, and copied into the callback.
 */
#include "park/service/SVisitorLeaveOnServed.h"

#include "engine/content/ContentKind.h"
#include "park/characters/CharacterInfo.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<VisitorLeaveOnServedInfo> visitorLeaveOnServedInfoKind;
static const ContentKind<SVisitorLeaveOnServed> sVisitorLeaveOnServedKind;

void VisitorLeaveOnServedInfo::Construct() { StationInfo = Owner().Find<::StationInfo>(); }

void SVisitorLeaveOnServed::OnInfoRegistered(VisitorLeaveOnServedInfo& info) {
    const StationType type = info.StationInfo->BuildingInfo->StationType();
    info.LifetimeDisposables.Add(info.StationInfo->VisitorServed.Subscribe(
        [type](VisitorInfo* visitor) { visitor->CharacterInfo->MoveToNextStation.Raise(type); }));
}
