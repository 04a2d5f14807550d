/*
 * Registers OutfitBuffStats as a service through one static object.
 */
#include "outfits/buffs/OutfitBuffStats.h"

#include "engine/content/Services.h"

static const ServiceKind<OutfitBuffStats> outfitBuffStatsKind;
