#include "park/archery/ArcheryStationInfo.h"

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "park/selfservice/LimitedUsesStationInfo.h"

static const ContentKind<ArcheryStationInfo> archeryStationInfoKind;

void ArcheryStationInfo::Construct() {
    LimitedUsesStationInfo = Owner().Find<::LimitedUsesStationInfo>();
    StationInfo = Owner().Find<::StationInfo>();
}

Object& ArcheryStationInfo::AddArrow(Vec3 from, Quat rotation) {
    PooledBehaviour& arrow =
        _needs->mPool.Get(Arrow, {.parent = TargetCenter.Get(), .position = from, .rotation = rotation});
    Arrows.push_back(&arrow);
    return arrow.Owner();
}

void ArcheryStationInfo::EnableCleanView() {
    for (PooledBehaviour* arrow : Arrows) arrow->ReturnToPool();
    Arrows.clear();
}
