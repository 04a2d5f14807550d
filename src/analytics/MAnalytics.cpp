#include "analytics/MAnalytics.h"

#include <spdlog/spdlog.h>

void MAnalytics::OnLevelStart(int globalLevel) { QueueEvent("level_started", "id", globalLevel); }
void MAnalytics::OnZoneUnlocked(int zoneLevel) { QueueEvent("zone_unlocked", "zone_id", zoneLevel); }

void MAnalytics::QueueEvent(std::string_view name, std::string_view parameter, int value) {
    spdlog::debug("[Analytics] {} {}={}", name, parameter, value);
}
