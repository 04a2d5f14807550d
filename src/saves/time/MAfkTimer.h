#pragma once
#include <map>
#include <string>

#include "engine/frame/Clock.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Container.h"

class Application;
class PrefsManager;

// How long the player was away (AFK): from the whole game, from each park, and while the game was paused. By the
// device's clock: one that was set back gives a time below 0.
class MAfkTimer {
public:
    static constexpr const char* OwedLevelTimePrefix = "MAT_OwedLevelTime_"; // a key for each park

    void Construct(Application& application);
    static constexpr auto Inject = &MAfkTimer::Construct;

    float GetOfflineTime() const { return _offlineTime; } // seconds, before this start of the game
    void SaveLevelExitTime(const std::string& levelName);
    void SaveLastSeen(const std::string& levelName); // while playing: after a crash that is no time away
    // Time away that the player wasn't paid for yet, in seconds: counts as time away after the next exit, too.
    void OweLevelTime(float seconds) { _owedLevelTime = seconds; }
    float GetLevelOfflineTime(const std::string& levelName); // with what was owed; the same throughout a visit
    float GetLevelTimeAway(const std::string& levelName) { return TimesOf(levelName).away; } // without
    void ForgetLevel(const std::string& levelName); // a park that begins: nobody has left it yet
    Signal<float> PauseTimeSkipped;                 // seconds

private:
    struct LevelTimes { // seconds
        float away = 0, owed = 0;
    };
    const LevelTimes& TimesOf(const std::string& levelName);
    void OnApplicationPause(bool pauseStatus);
    float SecondsSince(Instant moment) const;

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        const Clock& clock;
    };
    Given<Needs> _needs;
    bool _paused = false;
    float _owedLevelTime = 0;
    Instant _lastPauseTime;
    float _offlineTime = 0;
    std::map<std::string, LevelTimes> _levelTimes;
    Subscriptions _application;
};
