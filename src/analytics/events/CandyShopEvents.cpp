/*
 * Queues the events of the candy shop with an id made from a saved count, so that reports from the
 * same shop event share it. QueueWithId appends the id for the methods here; the tutorial step is
 * a plain EventOf and goes without. The counts are read at each call and never raised here.
 */
#include "analytics/events/CandyShopEvents.h"

#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

// Without surroundings the count is 0, so the id is then "CandyShopEvent_0", as before the first
// event.
static int Saved(const EventQueue& queue, std::string_view key) {
    return queue.surroundings ? queue.surroundings->prefsManager.GetInt(key) : 0;
}

std::string CandyShopEventId(const EventQueue& queue) {
    return "CandyShopEvent_" + std::to_string(Saved(queue, "CandyEventCount"));
}

CandyShopEvents::CandyShopEvents(EventQueue& queue) : EventGroup(queue) {}

void CandyShopEvents::QueueWithId(const std::string& event, EventParameters parameters, const char* idName) {
    parameters.push_back({idName, CandyShopEventId(_queue)});
    _queue.QueueEvent(event, std::move(parameters));
}

void CandyShopEvents::OnCandyEventEnter(EventText difficulty) {
    QueueWithId("candy_shop_event_enter", {{"difficulty_type", std::string(difficulty)}});
}
void CandyShopEvents::OnCandyQuestInteraction(EventText questName, int questNumber) {
    QueueWithId("candy_shop_quest_interaction",
                {{"action_type", "complete"}, {"quest_id", std::string(questName)}, {"quest_number", questNumber}});
}
void CandyShopEvents::OnCandyStationUpgraded(int upgradeLevel, EventText stationType) {
    QueueWithId("candy_shop_station_upgraded",
                {{"upgrade_level", upgradeLevel}, {"station_name", std::string(stationType)}});
}
void CandyShopEvents::OnCandyZoneUnlocked(int zoneId) {
    QueueWithId("candy_shop_zone_unlocked", {{"zone_id", zoneId}});
}
void CandyShopEvents::OnCandyGameInteraction() {
    // Two counts meet here: with 3 events and 7 games saved, game_id is 7 and event_id
    // "CandyShopEvent_3".
    QueueWithId("candy_shop_game_interaction", {{"game_id", Saved(_queue, "CandySuperGameCount")}});
}
// The booster is told by the event's name alone: "magnet" gives "magnet_usage".
void CandyShopEvents::OnBoosterUsage(EventText boosterName) { QueueWithId(std::string(boosterName) + "_usage", {}); }
void CandyShopEvents::OnCandyWindowOpened(EventText type) {
    // Here "id" holds the type of window, and the id of the shop event goes under "source".
    QueueWithId("candy_shop_window_opened", {{"id", std::string(type)}}, "source");
}
