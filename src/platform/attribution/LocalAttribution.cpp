/*
 * Writes to the debug log what an attribution service would be told. Construct takes the key from
 * GameConfig, and IsConfigured depends on that key alone.
 */
#include "platform/attribution/LocalAttribution.h"

#include <spdlog/spdlog.h>

#include "config/GameConfig.h"
#include "engine/content/Services.h"
#include "platform/ads/IAdService.h"

static const ServiceKind<LocalAttribution, IAttributionService> localAttributionKind;

void LocalAttribution::Construct(const GameConfig& gameConfig) { key = gameConfig.AttributionKey; }

// The app token is ignored and stays out of the log.
void LocalAttribution::Start(const std::string&, const std::string& userId) {
    spdlog::debug("[Attribution] started as {}", userId);
}
void LocalAttribution::SetUserId(const std::string& userId) { spdlog::debug("[Attribution] {} plays", userId); }
void LocalAttribution::Track(const AttributionEvent& event) {
    spdlog::debug("[Attribution] {} {} {} {}", event.token, event.revenue, event.currency, event.transactionId);
}
// Logs USD as a fixed word, since AdInformation holds its revenue in dollars.
void LocalAttribution::TrackRevenue(const AdInformation& ad) {
    spdlog::debug("[Attribution] an ad for {} earned {} USD", ad.placement, ad.revenue);
}
