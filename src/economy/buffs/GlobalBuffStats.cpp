/*
 * Registers the buff values as a service that perks write to.
 */
#include "economy/buffs/GlobalBuffStats.h"

#include "engine/content/Services.h"

static const ServiceKind<GlobalBuffStats> globalBuffStatsKind;
