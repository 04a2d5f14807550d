#include "park/queues/QueueInfo.h"

#include "park/buildings/BuildingInfo.h"

void QueueInfo::Construct() {
    BuildingInfo = Owner().FindAbove<::BuildingInfo>();
    if (!QueuePath) QueuePath = Owner().Find<BezierPath>();
}
