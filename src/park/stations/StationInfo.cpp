#include "park/stations/StationInfo.h"

#include "park/buildings/BuildingInfo.h"
#include "park/queues/QueueInfo.h"
#include "view/appearing/ObjectAnimator.h"

void StationInfo::Construct() {
    BuildingInfo = Owner().FindAbove<::BuildingInfo>();
    if (!QueueInfo && BuildingInfo) QueueInfo = BuildingInfo->Owner().FindBelow<::QueueInfo>();
    if (VisitorPoint) LookPoint = VisitorPoint->Position();
}

void StationInfo::RenewNeedService() {
    NeedService.Set(false);
    NeedService.Set(true);
}
