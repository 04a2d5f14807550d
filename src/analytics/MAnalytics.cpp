#include "analytics/MAnalytics.h"

#include <spdlog/spdlog.h>

#include "core/stats/GameStats.h"
#include "engine/frame/Random.h"
#include "engine/scene/Scenes.h"
#include "platform/OutsideServices.h"
#include "platform/remote/IRemoteConfigService.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

void MAnalytics::Connect(GameStats& gameStats, PrefsManager& prefs, Random& random, IRemoteConfigService& remote,
                         const OutsideServices& services, Scenes& scenes, const Clock& clock) {
    _gameStats = &gameStats;
    _prefs = &prefs;
    _random = &random;
    _remote = &remote;
    _services = &services;
    _scenes = &scenes;
    _clock = &clock;
}

void MAnalytics::Initialize() {
    _gameStats->SetSessionNumber(_gameStats->SessionNumber() + 1);
    GetGuid();
    _scenes->tasks.Start("start analytics", _scenes->life.Token(), StartServices());
}

// Under this name reports know the player. Made once, and shown in the settings.
std::string MAnalytics::GetGuid() {
    std::string guid = _prefs->GetString(PrefKeys::Guid);
    if (!guid.empty()) return guid;
    static constexpr std::string_view Form = "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx";
    for (const char place : Form) guid += place == 'x' ? "0123456789abcdef"[_random->Index("Guid", 16)] : place;
    _prefs->SetString(PrefKeys::Guid, guid);
    return guid;
}

Task<> MAnalytics::StartServices() {
    if (co_await _services->Call("analytics") != ServiceAnswer::Good) {
        spdlog::error("The analytics service can't be used: remote values keep their built-in ones");
        co_return;
    }
    _scenes->tasks.Start("fetch remote values", _scenes->life.Token(), FetchRemoteValues());
    ServicesReady = true;
}

Task<> MAnalytics::FetchRemoteValues() {
    co_await _remote->Fetch();
    Fetched = true;
}

void MAnalytics::ActivateDefaultConfig() {
    _scenes->tasks.Start("activate remote values", _scenes->life.Token(), ActivateRemoteValues());
}

Task<> MAnalytics::ActivateRemoteValues() {
    co_await _remote->Activate();
    ConfigLoaded.Raise();
}

void MAnalytics::SetLoadTime() { _loadTime = _clock->Now(); }

void MAnalytics::OnLoadingEnded() {
    QueueEvent("loading_end", {{"in_game_time", fmt::format("{:.2f}", _clock->GameTime())},
                               {"in_game_time_unscaled", fmt::format("{:.2f}", _clock->UnscaledTime())},
                               {"realtime_since", fmt::format("{:.2f}", _clock->UnscaledTime())}});
}

void MAnalytics::OnCloudInteraction(std::string_view interactionType, std::string_view source,
                                    std::string_view loginType) {
    QueueEvent("cloud_save_event", {{"interaction_type", std::string(interactionType)},
                                    {"source", std::string(source)},
                                    {"login_type", std::string(loginType)}});
}

void MAnalytics::OnLevelStart(int globalLevel) { QueueEvent("level_started", {{"id", std::to_string(globalLevel)}}); }

void MAnalytics::OnZoneUnlocked(int zoneLevel) {
    QueueEvent("zone_unlocked", {{"zone_id", std::to_string(zoneLevel)}});
}

static std::string BoolText(bool value) { return value ? "True" : "False"; }

void MAnalytics::OnStationUpgraded(int level, std::string_view station, bool pushed) {
    QueueEvent("station_upgraded", {{"upgrade_level", std::to_string(level)},
                                    {"station_name", std::string(station)},
                                    {"pushed", BoolText(pushed)}});
}

void MAnalytics::OnLevelUpgraded(int upgrade, std::string_view name) {
    QueueEvent("level_upgraded", {{"upgrade_id", std::to_string(upgrade)}, {"upgrade_name", std::string(name)}});
}

void MAnalytics::OnSkinSelected(std::string_view station, int skin, bool firstTime) {
    QueueEvent("option_viewed", {{"building_id", std::string(station)},
                                 {"option_id", std::to_string(skin)},
                                 {"first_time", BoolText(firstTime)}});
}

void MAnalytics::OnSkinApplied(std::string_view station, int skin, bool isFree, bool firstTime) {
    QueueEvent("option_built", {{"building_id", std::string(station)},
                                {"option_id", std::to_string(skin)},
                                {"vip", BoolText(!isFree)},
                                {"first_time", BoolText(firstTime)}});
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

void MAnalytics::OnBallTapped(int totalTaps) { QueueEvent("ball_tapped", {{"total_taps", std::to_string(totalTaps)}}); }

void MAnalytics::QueueAdEvent(std::string_view name, std::string_view placement, bool ticketUsed, bool freeTicket) {
    QueueEvent(name, {{"ad_name", std::string(placement)},
                      {"placement_id", std::string(placement)},
                      {"ad_type", "rewarded"},
                      {"is_ticket_used", BoolText(ticketUsed)},
                      {"ticket_type", freeTicket ? "free" : "paid"}});
}

void MAnalytics::OnAdViewInteraction(std::string_view placement, bool ticketUsed, bool freeTicket) {
    QueueAdEvent("ad_view_interaction", placement, ticketUsed, freeTicket);
}
void MAnalytics::OnRewardedStarted(std::string_view placement, bool ticketUsed, bool freeTicket) {
    QueueAdEvent("ad_view_start", placement, ticketUsed, freeTicket);
}
void MAnalytics::OnRewardedSkipped(std::string_view placement, bool ticketUsed, bool freeTicket) {
    QueueAdEvent("ad_view_close", placement, ticketUsed, freeTicket);
}
void MAnalytics::OnRewardedFinished(std::string_view placement, bool ticketUsed, bool freeTicket) {
    QueueAdEvent("ad_view_finish", placement, ticketUsed, freeTicket);
    QueueEvent("reward_watched", {});
}

void MAnalytics::OnRewardedRequested(std::string_view placement) {
    QueueEvent("ad_view_request", {{"ad_name", std::string(placement)}, {"ad_type", "rewarded"}});
}
void MAnalytics::ReportRewardDisplayed(std::string_view placement, std::string_view network,
                                       std::string_view networkPlacement) {
    QueueEvent("ad_view_request", {{"ad_name", std::string(placement)},
                                   {"network_name", std::string(network)},
                                   {"network_placement", std::string(networkPlacement)},
                                   {"ad_type", "rewarded"}});
}
void MAnalytics::OnRewardedFailed(std::string_view placement) {
    QueueEvent("ad_view_failed", {{"ad_name", std::string(placement)}, {"ad_type", "rewarded"}});
}

void MAnalytics::QueueEvent(std::string_view name,
                            std::initializer_list<std::pair<std::string_view, std::string>> parameters) {
    std::string all;
    for (const auto& [key, value] : parameters) all.append(" ").append(key).append("=").append(value);
    spdlog::debug("[Analytics] {}{}", name, all);
}
