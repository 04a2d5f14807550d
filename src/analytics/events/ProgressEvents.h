#pragma once
#include "analytics/events/EventOf.h"

// How the game starts, and how the player gets on in it.
class ProgressEvents : EventGroup {
public:
    explicit ProgressEvents(EventQueue& queue);

    void OnLoadingStarted() const { ReportLoading("loading_start"); }
    void OnLoadingEnded() const { ReportLoading("loading_end"); }

    void OnLevelStart(int globalLevel); // the number of the park, from 0
    void OnLevelFinish(int globalLevel);
    const EventOf<int> OnZoneUnlocked{_queue, "zone_unlocked", "zone_id"};
    const EventOf<int, EventText, bool> // pushed: by holding the button
        OnStationUpgraded{_queue, "station_upgraded", "upgrade_level", "station_name", "pushed"};
    const EventOf<int, EventText> OnLevelUpgraded{_queue, "level_upgraded", "upgrade_id", "upgrade_name"};
    const EventOf<EventText, EventText, int> // the quest's number, from 1
        OnLevelQuestInteraction{_queue, "quest_interaction", "action_type", "quest_id", "quest_number"};

    void LogTutorialStep(int number, EventText stepName, float timeFromLastStep); // seconds
    void LogTutorialCompletion() const; // only the first attribution service hears of it

private:
    void ReportLoading(const char* event) const;
};
