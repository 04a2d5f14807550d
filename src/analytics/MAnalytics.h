#pragma once
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <variant>

#include "engine/frame/Clock.h"

class GameStats;
class PrefsManager;
class Random;

// A value of an event keeps its type on the way to the services. There are no booleans: they are "True" and "False".
using EventValue = std::variant<int, std::int64_t, float, double, std::string>;

// Tells the studio how the game is played. Calls never fail and never wait.
class MAnalytics {
public:
    // At the start of the game. Without it, events are only logged.
    void Connect(GameStats& gameStats, PrefsManager& prefs, Random& random, const Clock& clock);
    void Initialize(); // counts a new session

    void SetLoadTime();
    void OnLoadingEnded();
    void OnCloudInteraction(std::string_view interactionType, std::string_view source, std::string_view loginType);

    void OnLevelStart(int globalLevel);
    void OnLevelFinish(int globalLevel);
    void OnZoneUnlocked(int zoneLevel);
    void OnLevelQuestInteraction(std::string_view action, std::string_view quest, int number); // from 1
    void OnStationUpgraded(int level, std::string_view station, bool pushed); // pushed: by holding the button
    void OnLevelUpgraded(int upgrade, std::string_view name);
    void OnSkinSelected(std::string_view station, int skin, bool firstTime);
    void OnSkinApplied(std::string_view station, int skin, bool isFree, bool firstTime);
    void OnClothInteraction(std::string_view interactionType, std::string_view item, std::string_view rarity,
                            int level);
    void OnSetInteraction(std::string_view actionType, std::string_view set);
    void OnWindowOpened(std::string_view type, int challengeNumber);
    void OnWindowClosed(std::string_view type, float time, int challengeNumber); // seconds since it opened
    void OnReward(std::string_view sourceType, std::string_view sourceId, std::string_view type, int amount,
                  std::string_view itemName, int challengeNumber);
    void OnLootBoxInteraction(std::string_view action, std::string_view box, std::string_view source); // get or open

    void OnBallTapped(int totalTaps);
    void OnBoosterUsage(std::string_view booster);
    void LogTutorialStep(int number, std::string_view stepName, float timeFromLastStep); // seconds
    void OnBoosterRewardSeen(); // the income boost began, or goes on
    void OnGlobalBuffBought(std::string_view type, int level);
    void OnGemsPayment(std::string_view cause, int price, std::string_view itemType, std::string_view itemId,
                       double itemAmount);

    // Ads, by the names of their places. A ticket stands for an ad; some were given, others bought.
    void OnAdViewInteraction(std::string_view placement, bool ticketUsed, bool freeTicket);
    void OnRewardedRequested(std::string_view placement);
    void ReportRewardDisplayed(std::string_view placement, std::string_view network, std::string_view networkPlacement);
    void OnRewardedStarted(std::string_view placement, bool ticketUsed, bool freeTicket);
    void OnRewardedSkipped(std::string_view placement, bool ticketUsed, bool freeTicket);
    void OnRewardedFinished(std::string_view placement, bool ticketUsed, bool freeTicket);
    void OnRewardedFailed(std::string_view placement);

private:
    std::string GetGuid();
    void QueueAdEvent(std::string_view name, std::string_view placement, bool ticketUsed, bool freeTicket);
    void QueueEvent(std::string_view name, std::initializer_list<std::pair<std::string_view, EventValue>> parameters);

    GameStats* _gameStats = nullptr;
    PrefsManager* _prefs = nullptr;
    Random* _random = nullptr;
    const Clock* _clock = nullptr;
    Instant _loadTime{};
};
