/*
 * Works out the income percentage of a profit card, formats such percentages as text, and hands
 * the abilities' values to the park through the shared MetaBuffStats, where each ability
 * overwrites a field of its own.
 */
#include "meta/cards/MetaCardBuff.h"

#include <cmath>

#include "core/texts/DoubleConverter.h"
#include "engine/content/Read.h"
#include "meta/cards/MetaBuffStats.h"

static const EntryKind<MetaCardBuff, MetaCardBuff::AllProfitBuff, TripleIncomeBuff, MetaInstantServiceBuff,
                       WorkersSpeedUpBuff, MetaOfflineIncomeBuff>
    metaCardBuffKinds;

float MetaCardBuff::AllProfitBuff::GetValue(int level, int starLevel) const {
    const float exact = (static_cast<float>(starLevel) * 0.25f + 1) * static_cast<float>(level + 1) * 0.5f;
    // To one decimal: level 0 at star level 1 is 1.25 * 1 * 0.5 = 0.625, which becomes 0.6.
    return static_cast<float>(std::nearbyint(static_cast<double>(exact) * 10) / 10);
}

std::string IncomeText(float percent) { return "+" + DoubleConverter::ToPercentString(static_cast<double>(percent)); }

void TripleIncomeBuff::Publish(MetaBuffStats& park, float value) const { park.TripleIncomeProbability = value; }
void MetaInstantServiceBuff::Publish(MetaBuffStats& park, float value) const { park.InstantServiceProbability = value; }
void WorkersSpeedUpBuff::Publish(MetaBuffStats& park, float value) const { park.WorkersSpeedUpProbability = value; }
void MetaOfflineIncomeBuff::Publish(MetaBuffStats& park, float value) const { park.OfflineMultiplier.Set(value); }
