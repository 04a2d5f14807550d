/*
 * Decides by a random draw whether a chance given in percent comes true, with a separately named
 * draw for each effect.
 */
#include "meta/cards/MetaBuffStats.h"

#include "engine/content/Services.h"
#include "engine/frame/Random.h"

static const ServiceKind<MetaBuffStats> metaBuffStatsKind;

bool MetaBuffStats::DrawInstantService(Random& random) const {
    // Against whole numbers from 0 to 99, a chance of 25 wins on 0 to 24, and 0 never wins.
    return InstantServiceProbability > static_cast<float>(random.Index("MetaInstantService", 100));
}
bool MetaBuffStats::DrawTripleIncome(Random& random) const {
    return TripleIncomeProbability > static_cast<float>(random.Index("TripleIncome", 100));
}
bool MetaBuffStats::DrawWorkersSpeedUp(Random& random) const {
    return WorkersSpeedUpProbability > static_cast<float>(random.Index("WorkersSpeedUp", 100));
}
