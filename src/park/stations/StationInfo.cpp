/*
 * Links a spot to its building and queue, and lets a call for an employee be repeated.
 */
#include "park/stations/StationInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/QueueInfo.h"
#include "view/appearing/ObjectAnimator.h"

static const ContentKind<StationInfo> stationInfoKind;

void StationInfo::Construct() {
    BuildingInfo = Owner().FindAbove<::BuildingInfo>();
    // Needs the building found just above; without one, a queue left out stays empty.
    if (!QueueInfo && BuildingInfo) QueueInfo = BuildingInfo->Owner().FindBelow<::QueueInfo>();
    // Taken once, so it does not follow a VisitorPoint that moves later.
    if (VisitorPoint) LookPoint = VisitorPoint->Position();
}

void StationInfo::RenewNeedService() {
    // Going through false makes the true that follows a change, even if a call was already open.
    NeedService.Set(false);
    NeedService.Set(true);
}
