#pragma once
#include <map>
#include <string>

#include "engine/reactive/Reactive.h"
#include "monetisation/piggybank/PiggyBankConfig.h"

class MAnalytics;
class PiggyBankTimer;
class PrefsManager;

// The gems in the piggy bank. It is empty at the beginning of each phase, and gone once it was bought.
class PiggyBankProgress {
public:
    Reactive<int> CurrentCollectedAmount;
    Reactive<bool> CanPurchase, IsFull;

    PiggyBankProgress(const PiggyBankTimer& timer, const PiggyBankSerializableConfig& config, PrefsManager& prefs,
                      MAnalytics& analytics)
        : _timer(timer), _config(config), _prefs(prefs), _mAnalytics(analytics) {}
    void OnAwake();

    const Reactive<bool>& IsAvailable() const { return _isAvailable; } // there is one, and it wasn't bought yet
    bool AddCurrencyToSaved(int amount);                               // false: not all of it had room
    void ClearProgress();
    std::string Which() const;              // of all that come and go: kept with its order
    int TakePaid(const std::string& which); // the gems in that one, which is gone then

    const std::vector<int>& Capacities() const { return _config.StagesCapacity; }
    std::size_t CurrentStageAmount() const;
    int CurrentCapacity() const { return Capacities()[CurrentStageAmount() - 1]; }

private:
    void OnPurchased();
    void LoadProgress();
    std::map<std::string, int> Ended() const;
    void Save() const;
    void Show();
    int GetStageNumber(int collected) const;

    const PiggyBankTimer& _timer;
    const PiggyBankSerializableConfig& _config;
    PrefsManager& _prefs;
    MAnalytics& _mAnalytics;
    Reactive<bool> _isAvailable;
    bool _hasRecord = false, _isPurchased = false;
    Subscriptions _lifetimeDisposables;
};
