#include "park/stations/StationInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/buildings/BuildingInfo.h"
#include "park/characters/CharacterInfo.h"
#include "park/queues/QueueInfo.h"
#include "park/visitors/VisitorInfo.h"
#include "view/appearing/ObjectAnimator.h"

static const ContentKind<StationInfo> stationInfoKind;

void StationInfo::Construct() {
    BuildingInfo = Owner().FindAbove<::BuildingInfo>();
    if (!QueueInfo && BuildingInfo) QueueInfo = BuildingInfo->Owner().FindBelow<::QueueInfo>();
    if (VisitorPoint) LookPoint = VisitorPoint->Position();
}

VisitorInfo* StationInfo::TakeNextVisitor() {
    auto& queue = QueueInfo->Queue;
    if (!IsAvailable.Get() || queue.Empty()) return nullptr;
    VisitorInfo* visitor = queue[0];
    if (!ReadyForProcess(visitor->CharacterInfo->State.Get())) return nullptr; // it will say when it is there
    queue.Remove(visitor);
    return visitor;
}

void StationInfo::RenewNeedService() {
    NeedService.Set(false);
    NeedService.Set(true);
}
