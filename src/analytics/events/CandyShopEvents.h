#pragma once
#include "analytics/events/EventOf.h"

// "CandyShopEvent_3": which of all candy shop events it is; 0 before the first.
std::string CandyShopEventId(const EventQueue& queue);

// The candy shop event and its park.
class CandyShopEvents : EventGroup {
public:
    explicit CandyShopEvents(EventQueue& queue);

    std::string EventId() const { return CandyShopEventId(_queue); }

    void OnCandyEventEnter(EventText difficulty);
    const EventOf<EventText, int> OnCandyTutorialStep{_queue, "candy_shop_tutorial_step", "step_name", "step_number"};
    void OnCandyQuestInteraction(EventText questName, int questNumber);
    void OnCandyStationUpgraded(int upgradeLevel, EventText stationType);
    void OnCandyZoneUnlocked(int zoneId);
    void OnCandyGameInteraction();
    void OnBoosterUsage(EventText boosterName); // boosters were made for this event
    void OnCandyWindowOpened(EventText type);

private:
    void QueueWithId(const std::string& event, EventParameters parameters, const char* idName = "event_id");
};
