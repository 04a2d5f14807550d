#pragma once
#include <vector>

class MetaCard;
class MetaConfig;

// How much cards impress a Big Fish, and how much it takes.
namespace BossFightBalance {

// Cards of one kind help each other: so many times their power together.
float GetAdditionalCoefficient(const std::vector<const MetaCard*>& cards);
double GetPlayerStrength(const std::vector<const MetaCard*>& cards);

// What the cards of a player have who has spent what the run has paid until then. As it is shown, in three digits.
double GetBossStrength(const MetaConfig& config, int innerLevel, int coreLevel);
double GetBossStrengthNew(const MetaConfig& config, int innerLevel, int coreLevel); // to the last digit

} // namespace BossFightBalance
