/*
 * Applies the event's balance settings to the level when it wakes.
 */
#include "candyshop/island/CandyEventLevel.h"

#include "candyshop/arriving/WaterIntoGroundEventMovementModule.h"
#include "candyshop/machine/level/CandyMachineLevelInfo.h"
#include "config/prices/EventBalanceConfig.h"
#include "engine/content/ContentKind.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/RunningLevel.h"
#include "view/camera/CameraMovementBoundaries.h"

static const ContentKind<CandyEventLevel> candyEventLevelKind;

void CandyEventLevel::Wake() {
    Level::Wake();
    const EventBalanceSettings& settings = _needs->runningLevel.GetSettings();
    _module->SpeedMultiplier = settings._moduleSpeed;
    Object& corner = *LevelProgression()->_buildingUnlockDatas.front().CameraMovementBoundaries->TopRight;
    // The offset is added to the present position, so this must run once for each level: z 10 with
    // an offset of 4 becomes 14, and a second run would make it 18.
    corner.SetLocalPosition(corner.LocalPosition() + Vec3(0, 0, settings._cameraZOffset));
}
