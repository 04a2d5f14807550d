#pragma once
#include <boost/describe.hpp>
#include <optional>

#include "engine/reactive/Reactive.h"
#include "events/periods/EventPeriod.h"

class HybridEventConfig;
class PrefsManager;

// As players' saves keep it.
struct HybridEventSavedData {
    Reactive<int> LastCompletedStepIndex{-1};
    Reactive<int> SavedAmount;
    Reactive<int> ConvertedAmount;
};
BOOST_DESCRIBE_STRUCT(HybridEventSavedData, (), (LastCompletedStepIndex, SavedAmount, ConvertedAmount))

enum class HybridEventStepRecordState { None, Locked, Available, Completed, Current };

// The ice cream that the player has and has served, and the steps taken. It lasts as long as the event.
class HybridEventProgress {
public:
    HybridEventProgress(const HybridEventConfig& config, PrefsManager& prefs) : _config(config), _prefs(prefs) {}

    struct Track {
        int taken = 0, reached = 0; // steps
    };
    std::optional<Track> SavedTrack() const; // of the event that takes place, or did when the player left

    void OnStateChanged(ChallengeEventState state);
    const Reactive<bool>& IsActive() const { return _isActive; }

    const Reactive<int>& SavedAmount() const { return _savedData.SavedAmount; } // to serve
    const Reactive<int>& ConvertedAmount() const { return _savedData.ConvertedAmount; }
    const Reactive<int>& EventLevel() const { return _eventLevel; } // steps reached
    const Reactive<int>& LastCompletedStepIndex() const { return _savedData.LastCompletedStepIndex; }

    // What comes while there is no event, such as a late purchase, waits for the next one. So does what comes after its
    // end, as long as the player is still there and doesn't serve it.
    void IncreaseSavedAmount(int amount);
    void KeepForNext(int amount);
    bool ConvertSavedAmount(int amount);
    bool CanClaim(int step) const; // it is reached, and all before it are taken
    void IncreaseLastCompletedIndex();

    // What the screen shows of it: that counts up as icons land.
    const Reactive<int>& ConvertedAmountUI() const { return _convertedAmountUI; }
    const Reactive<int>& EventLevelUI() const { return _eventLevelUI; }
    void IncreaseUIData(int value);
    void SyncUI() { ShowConverted(ConvertedAmount().Get()); }
    HybridEventStepRecordState GetStepState(int step) const;

private:
    void Load();
    void Clear();
    void Save() const;
    void Take(int lastCompleted, int saved, int converted);
    void ShowConverted(int amount);

    const HybridEventConfig& _config;
    PrefsManager& _prefs;
    HybridEventSavedData _savedData;
    Reactive<bool> _isActive;
    Reactive<int> _eventLevel, _convertedAmountUI, _eventLevelUI;
};
