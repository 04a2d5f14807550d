#include "platform/attribution/LocalAttribution.h"

#include "config/GameConfig.h"
#include "engine/content/Services.h"

static const ServiceKind<LocalAttribution, IAttributionService> localAttributionKind;

void LocalAttribution::Construct(const GameConfig& gameConfig) { key = gameConfig.AttributionKey; }
