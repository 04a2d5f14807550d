#pragma once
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
    void RememberOrder(); // as the store is asked; the money may come days later
    int TakePaid();       // the gems in the one that was bought, which is gone then
    void ClearProgress();

    const std::vector<int>& Capacities() const { return _config.StagesCapacity; }
    std::size_t CurrentStageAmount() const;
    int CurrentCapacity() const { return Capacities()[CurrentStageAmount() - 1]; }

private:
    void OnPurchased();
    void LoadProgress();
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
