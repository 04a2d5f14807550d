#include "park/employees/OutfitBuffInfluenceInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "meta/cards/MetaBuffStats.h"
#include "outfits/buffs/OutfitBuffStats.h"

static const ContentKind<OutfitBuffInfluenceInfo> outfitBuffInfluenceInfoKind;

namespace {
float GetCombinedMultiplier(float globalMultiplier, float localMultiplier) {
    return globalMultiplier + localMultiplier - 1;
}
} // namespace

void OutfitBuffInfluenceInfo::Construct() {
    _motionSpeed.emplace(GetCombinedMultiplier, _needs->outfitBuffStats.EmployeeMotionSpeedMultiplier,
                         _moveSpeedBuffLocal);
}

float OutfitBuffInfluenceInfo::OutfitInstantServiceProbability() const {
    return _needs->outfitBuffStats.EmployeeInstantServiceProbability.Get() + _instantServiceBuffLocal;
}
float OutfitBuffInfluenceInfo::OutfitServiceSpeedMultiplier() const {
    return _needs->outfitBuffStats.EmployeeServiceSpeedMultiplier.Get() + (_serviceSpeedBuffLocal - 1);
}
bool OutfitBuffInfluenceInfo::DrawInstantService() const {
    return _needs->random.Chance("InstantService", OutfitInstantServiceProbability()) ||
           _needs->metaBuffStats.DrawInstantService(_needs->random);
}
bool OutfitBuffInfluenceInfo::DrawAutoPush() const {
    return _needs->random.Chance("AutoPush", _speedUpProbabilityBuffLocal);
}
