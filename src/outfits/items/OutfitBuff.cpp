/*
 * Turns the percent of a buff into a fraction and adds it to a total of the park or hands it to
 * the wearer. Each kind overrides one of the two Apply methods and inherits the other, which does
 * nothing, so callers can run through all buffs of a piece without asking their kind.
 */
#include "outfits/items/OutfitBuff.h"

#include <cmath>

#include "engine/content/Read.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "outfits/items/OutfitsUpgradesConfig.h"
#include "park/employees/OutfitBuffInfluenceInfo.h"

static const EntryKind<OutfitBuff, AllProfitBuff, WorkersFasterServiceBuff, WorkersFasterWalkingBuff,
                       WorkersInstantServiceBuff, FasterServiceBuff, FasterWalkingBuff, InstantServiceBuff,
                       PlayerSpeedUpBuff>
    outfitBuffKinds;

// Contributions add up and do not compound: 0.1 and 0.2 raise the value by 0.3.
static void Raise(Reactive<float>& value, float by) { value.Set(value.Get() + by); }

int OutfitBuff::GetCurrentPercentage(int, const OutfitsUpgradesConfig&, OutfitRarity) const { return _rawPercentage; }

// 25 gives 0.25. The cast comes before the division, since whole numbers would give 0 for anything
// below 100.
float OutfitBuff::Fraction(int level, const OutfitsUpgradesConfig& config, OutfitRarity rarity) const {
    return static_cast<float>(GetCurrentPercentage(level, config, rarity)) / 100;
}

int AllProfitBuff::GetCurrentPercentage(int level, const OutfitsUpgradesConfig& config, OutfitRarity rarity) const {
    // Rounds to the nearest whole percent; in the default rounding mode halves go to the even one,
    // so 12.5 gives 12 and 13.5 gives 14.
    return static_cast<int>(std::nearbyint(config.GetAllProfitBuffPercentage(level, rarity)));
}

void AllProfitBuff::ApplyToPark(OutfitBuffStats& park, float fraction) const {
    Raise(park.AllProfitMultiplier, fraction);
}
void WorkersFasterServiceBuff::ApplyToPark(OutfitBuffStats& park, float fraction) const {
    Raise(park.EmployeeServiceSpeedMultiplier, fraction);
}
void WorkersFasterWalkingBuff::ApplyToPark(OutfitBuffStats& park, float fraction) const {
    Raise(park.EmployeeMotionSpeedMultiplier, fraction);
}
void WorkersInstantServiceBuff::ApplyToPark(OutfitBuffStats& park, float fraction) const {
    Raise(park.EmployeeInstantServiceProbability, fraction);
}

// The fraction is below 0 when the piece comes off, here and in the methods below.
void FasterServiceBuff::ApplyToWearer(OutfitBuffInfluenceInfo& wearer, float fraction) const {
    wearer.ApplyServiceSpeedBuff(fraction);
}
void FasterWalkingBuff::ApplyToWearer(OutfitBuffInfluenceInfo& wearer, float fraction) const {
    wearer.ApplyMoveSpeedBuff(fraction);
}
void InstantServiceBuff::ApplyToWearer(OutfitBuffInfluenceInfo& wearer, float fraction) const {
    wearer.ApplyInstantBuff(fraction);
}
void PlayerSpeedUpBuff::ApplyToWearer(OutfitBuffInfluenceInfo& wearer, float fraction) const {
    wearer.ApplySpeedUpProbabilityBuff(fraction);
}
