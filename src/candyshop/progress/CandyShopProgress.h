#pragma once
#include <boost/describe.hpp>
#include <string>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Given.h"
#include "events/periods/EventPeriod.h"
#include "events/rivals/ILeaderboardProgress.h"

class Clock;
class Container;
class GameConfig;
class MBoosters;
class PrefsManager;

struct CandyShopProgressSavedData {
    std::string AllQuestCompletionDate, EventStartDate;
    bool HasCompletedYet = false, HasStarted = false;
    std::string PassingStartDate;
};
BOOST_DESCRIBE_STRUCT(CandyShopProgressSavedData, (),
                      (AllQuestCompletionDate, EventStartDate, HasCompletedYet, HasStarted, PassingStartDate))

// How far the player is in this candy event: since when, and how much of its park is built. With the event goes the
// park.
class CandyShopProgress : public ILeaderboardProgress {
public:
    static constexpr int MaxLevel = 1000; // of a station: it is complete

    Signal<> JustCompleted; // the park, before the player's eyes
    Signal<> Ending;        // the event, with all that the player has built still known

    void OnStateChanged(ChallengeEventState state); // of the event

    // As it is saved: it tells one event from another. In another time zone the same moment would read differently.
    const std::string& EventStartDate() const { return _savedData.EventStartDate; }
    bool HasStarted() const { return _savedData.HasStarted; } // the player has been in the park
    const Reactive<bool>& EventCompletedReactive() const { return _eventCompletedReactive; }

    void SaveEnterOnEvent();
    void SaveEventCompletion();

    double GetPassingTime() const override;
    double GetElapsedTime() const override;
    float GetPassingPercent() const override;

private:
    void LoadProgress();
    void ClearProgress();
    void SaveData() const;

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        const Clock& clock;
        const GameConfig& gameConfig;
        MBoosters& mBoosters;
    };
    Given<Needs> _needs;
    CandyShopProgressSavedData _savedData;
    Reactive<bool> _eventCompletedReactive;
};
