/*
 * Links a queue to the building above it and to the path its visitors stand along.
 */
#include "park/stations/QueueInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/BezierPath.h"
#include "engine/scene/Object.h"
#include "park/stations/BuildingInfo.h"

static const ContentKind<QueueInfo> queueInfoKind;

void QueueInfo::Construct() {
    BuildingInfo = Owner().FindAbove<::BuildingInfo>();
    // A path set in the content wins; the one on the same object only fills the gap.
    if (!QueuePath) QueuePath = Owner().Find<BezierPath>();
}
