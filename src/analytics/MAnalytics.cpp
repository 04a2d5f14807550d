#include "analytics/MAnalytics.h"

#include <spdlog/spdlog.h>

void MAnalytics::OnLevelStart(int globalLevel) { QueueEvent("level_started", {{"id", std::to_string(globalLevel)}}); }

void MAnalytics::OnZoneUnlocked(int zoneLevel) {
    QueueEvent("zone_unlocked", {{"zone_id", std::to_string(zoneLevel)}});
}

void MAnalytics::OnWindowOpened(std::string_view type, int challengeNumber) {
    QueueEvent("window_opened", {{"id", std::string(type)}, {"challenge_number", std::to_string(challengeNumber)}});
}

void MAnalytics::OnWindowClosed(std::string_view type, float time, int challengeNumber) {
    QueueEvent("window_closed", {{"id", std::string(type)},
                                 {"time_from_opening", fmt::format("{:.2f}", time)},
                                 {"challenge_number", std::to_string(challengeNumber)}});
}

void MAnalytics::OnReward(std::string_view sourceType, std::string_view sourceId, std::string_view type, int amount,
                          std::string_view itemName, int challengeNumber) {
    QueueEvent("reward", {{"source_type", std::string(sourceType)},
                          {"source_id", std::string(sourceId)},
                          {"type", std::string(type)},
                          {"amount", std::to_string(amount)},
                          {"item_name", std::string(itemName)},
                          {"challenge_number", std::to_string(challengeNumber)}});
}

void MAnalytics::QueueEvent(std::string_view name,
                            std::initializer_list<std::pair<std::string_view, std::string>> parameters) {
    std::string all;
    for (const auto& [key, value] : parameters) all.append(" ").append(key).append("=").append(value);
    spdlog::debug("[Analytics] {}{}", name, all);
}
