#include "park/brooms/BroomStationInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/BezierPath.h"
#include "engine/world/particles/ParticleSystem.h"
#include "park/stations/StationInfo.h"

static const ContentKind<BroomStationInfo> broomStationInfoKind;

void BroomStationInfo::Construct() { StationInfo = Owner().Find<::StationInfo>(); }

void BroomStationInfo::AttachBroom(Object& holder) const {
    Broom->SetParent(holder, false);
    Broom->SetLocalPosition(Vec3(0));
    Broom->SetLocalRotation(Quat(1, 0, 0, 0));
}
