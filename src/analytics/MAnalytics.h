#pragma once
#include <string_view>

// Tells the studio how the game is played. Calls never fail and never wait.
class MAnalytics {
public:
    void OnLevelStart(int globalLevel);
    void OnZoneUnlocked(int zoneLevel);

private:
    void QueueEvent(std::string_view name, std::string_view parameter, int value);
};
