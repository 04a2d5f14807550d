#pragma once
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>

// Tells the studio how the game is played. Calls never fail and never wait.
class MAnalytics {
public:
    void OnLevelStart(int globalLevel);
    void OnZoneUnlocked(int zoneLevel);
    void OnWindowOpened(std::string_view type, int challengeNumber);
    void OnWindowClosed(std::string_view type, float time, int challengeNumber); // seconds since it opened
    void OnReward(std::string_view sourceType, std::string_view sourceId, std::string_view type, int amount,
                  std::string_view itemName, int challengeNumber);

private:
    void QueueEvent(std::string_view name, std::initializer_list<std::pair<std::string_view, std::string>> parameters);
};
