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

void OutfitBuffInfluenceInfo::Construct(const OutfitBuffStats& stats, const MetaBuffStats& cards, Random& random) {
    _stats = &stats;
    _cards = &cards;
    _random = &random;
    _motionSpeed.emplace(GetCombinedMultiplier, stats.EmployeeMotionSpeedMultiplier, _moveSpeedBuffLocal);
}

float OutfitBuffInfluenceInfo::OutfitInstantServiceProbability() const {
    return _stats->EmployeeInstantServiceProbability.Get() + _instantServiceBuffLocal;
}
float OutfitBuffInfluenceInfo::OutfitServiceSpeedMultiplier() const {
    return _stats->EmployeeServiceSpeedMultiplier.Get() + (_serviceSpeedBuffLocal - 1);
}
bool OutfitBuffInfluenceInfo::DrawInstantService() const {
    return _random->Chance("InstantService", OutfitInstantServiceProbability()) || _cards->DrawInstantService(*_random);
}
bool OutfitBuffInfluenceInfo::DrawAutoPush() const { return _random->Chance("AutoPush", _speedUpProbabilityBuffLocal); }
