#include "analytics/MAnalytics.h"

#include <spdlog/spdlog.h>

#include "core/stats/GameStats.h"
#include "engine/frame/Random.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

void MAnalytics::Connect(GameStats& gameStats, PrefsManager& prefs, Random& random, const Clock& clock) {
    _gameStats = &gameStats;
    _prefs = &prefs;
    _random = &random;
    _clock = &clock;
}

void MAnalytics::Initialize() {
    _gameStats->SetSessionNumber(_gameStats->SessionNumber() + 1);
    GetGuid();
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

void MAnalytics::SetLoadTime() { _loadTime = _clock->Now(); }

void MAnalytics::OnLoadingEnded() {
    QueueEvent("loading_end", {{"in_game_time", static_cast<float>(_clock->GameTime())},
                               {"in_game_time_unscaled", static_cast<float>(_clock->UnscaledTime())},
                               {"realtime_since", static_cast<float>(_clock->UnscaledTime())}});
}

void MAnalytics::OnCloudInteraction(std::string_view interactionType, std::string_view source,
                                    std::string_view loginType) {
    QueueEvent("cloud_save_event", {{"interaction_type", std::string(interactionType)},
                                    {"source", std::string(source)},
                                    {"login_type", std::string(loginType)}});
}

void MAnalytics::OnLevelStart(int globalLevel) { QueueEvent("level_started", {{"id", globalLevel}}); }
void MAnalytics::OnLevelFinish(int globalLevel) { QueueEvent("level_finished", {{"id", globalLevel}}); }

void MAnalytics::OnZoneUnlocked(int zoneLevel) { QueueEvent("zone_unlocked", {{"zone_id", zoneLevel}}); }

void MAnalytics::OnLevelQuestInteraction(std::string_view action, std::string_view quest, int number) {
    QueueEvent("quest_interaction",
               {{"action_type", std::string(action)}, {"quest_id", std::string(quest)}, {"quest_number", number}});
}

static std::string BoolText(bool value) { return value ? "True" : "False"; }

void MAnalytics::OnStationUpgraded(int level, std::string_view station, bool pushed) {
    QueueEvent("station_upgraded",
               {{"upgrade_level", level}, {"station_name", std::string(station)}, {"pushed", BoolText(pushed)}});
}

void MAnalytics::OnLevelUpgraded(int upgrade, std::string_view name) {
    QueueEvent("level_upgraded", {{"upgrade_id", upgrade}, {"upgrade_name", std::string(name)}});
}

void MAnalytics::OnSkinSelected(std::string_view station, int skin, bool firstTime) {
    QueueEvent("option_viewed",
               {{"building_id", std::string(station)}, {"option_id", skin}, {"first_time", BoolText(firstTime)}});
}

void MAnalytics::OnSkinApplied(std::string_view station, int skin, bool isFree, bool firstTime) {
    QueueEvent("option_built", {{"building_id", std::string(station)},
                                {"option_id", skin},
                                {"vip", BoolText(!isFree)},
                                {"first_time", BoolText(firstTime)}});
}

void MAnalytics::OnClothInteraction(std::string_view interactionType, std::string_view item, std::string_view rarity,
                                    int level) {
    QueueEvent("clothes_interaction", {{"interaction_type", std::string(interactionType)},
                                       {"item_name", std::string(item)},
                                       {"rarity", std::string(rarity)},
                                       {"item_level", std::to_string(level)}});
}

void MAnalytics::OnSetInteraction(std::string_view actionType, std::string_view set) {
    QueueEvent("set_interaction", {{"action_type", std::string(actionType)}, {"set_name", std::string(set)}});
}

void MAnalytics::OnWindowOpened(std::string_view type, int challengeNumber) {
    QueueEvent("window_opened", {{"id", std::string(type)}, {"challenge_number", challengeNumber}});
}

void MAnalytics::OnWindowClosed(std::string_view type, float time, int challengeNumber) {
    QueueEvent("window_closed",
               {{"id", std::string(type)}, {"time_from_opening", time}, {"challenge_number", challengeNumber}});
}

void MAnalytics::OnReward(std::string_view sourceType, std::string_view sourceId, std::string_view type, int amount,
                          std::string_view itemName, int challengeNumber) {
    QueueEvent("reward", {{"source_type", std::string(sourceType)},
                          {"source_id", std::string(sourceId)},
                          {"type", std::string(type)},
                          {"amount", amount},
                          {"item_name", std::string(itemName)},
                          {"challenge_number", challengeNumber}});
}

void MAnalytics::OnLootBoxInteraction(std::string_view action, std::string_view box, std::string_view source) {
    QueueEvent("chest_interaction",
               {{"action_type", std::string(action)}, {"chest_type", std::string(box)}, {"source", std::string(source)}});
}

void MAnalytics::OnBallTapped(int totalTaps) { QueueEvent("ball_tapped", {{"total_taps", totalTaps}}); }

// Boosters were made for the candy event: reports tell its number, 0 before the first.
void MAnalytics::OnBoosterUsage(std::string_view booster) {
    QueueEvent(std::string(booster) + "_usage", {{"event_id", "CandyShopEvent_0"}});
}

void MAnalytics::LogTutorialStep(int number, std::string_view stepName, float timeFromLastStep) {
    QueueEvent(
        "tutorial_step",
        {{"step_name", std::string(stepName)}, {"step_number", number}, {"time_from_last_step", timeFromLastStep}});
}

void MAnalytics::OnBoosterRewardSeen() { QueueEvent("income_x2_watched", {}); }

void MAnalytics::OnGlobalBuffBought(std::string_view type, int level) {
    QueueEvent("global_buff_bought", {{"global_buff_type", std::string(type)}, {"buff_level", level}});
}

void MAnalytics::OnGemsPayment(std::string_view cause, int price, std::string_view itemType, std::string_view itemId,
                               double itemAmount) {
    QueueEvent("gems_payment", {{"cause", std::string(cause)},
                                {"currency", "gems"},
                                {"price", price},
                                {"item_type", std::string(itemType)},
                                {"item_id", std::string(itemId)},
                                {"item_amount", itemAmount}});
}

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
                            std::initializer_list<std::pair<std::string_view, EventValue>> parameters) {
    std::string all;
    for (const auto& parameter : parameters)
        std::visit([&](const auto& value) { all += fmt::format(" {}={}", parameter.first, value); }, parameter.second);
    spdlog::debug("[Analytics] {}{}", name, all);
}
