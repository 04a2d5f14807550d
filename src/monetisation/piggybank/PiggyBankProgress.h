#pragma once
#include <string>

#include "engine/reactive/Reactive.h"
#include "monetisation/piggybank/PiggyBankConfig.h"

class LiveEvents;
class PiggyBankTimer;
class PrefsManager;
struct OrderedPiggyBank;

// The gems in the piggy bank. It is empty at the beginning of each phase, and gone once it was bought.
class PiggyBankProgress {
public:
    Reactive<int> CurrentCollectedAmount;
    Reactive<bool> CanPurchase, IsFull;

    PiggyBankProgress(const PiggyBankTimer& timer, const PiggyBankSerializableConfig& config, PrefsManager& prefs,
                      LiveEvents& liveEvents)
        : _timer(timer), _config(config), _prefs(prefs), _liveEvents(liveEvents) {}
    void Identify(); // the one that is there, before its time may end
    void OnAwake();

    const Reactive<bool>& IsAvailable() const { return _isAvailable; } // there is one, and it wasn't bought yet
    void AddCurrencyToSaved(int amount);                               // as much as has room
    void ClearProgress();
    std::string Which() const;                           // this one, with what is in it: kept with its order
    std::string Renewed(const std::string& which) const; // with what has come into it since; others as they are
    int TakePaid(const std::string& which);              // the gems in that one, which is gone then

    const std::vector<int>& Capacities() const { return _config.StagesCapacity; }
    std::size_t CurrentStageAmount() const;
    int CurrentCapacity() const { return Capacities()[CurrentStageAmount() - 1]; }

private:
    bool IsThere(const OrderedPiggyBank& order) const;
    OrderedPiggyBank OrderOf(const std::string& which) const;
    OrderedPiggyBank OrderOfOlderGame(const std::string& number) const;
    void OnPurchased();
    void LoadProgress();
    void Save() const;
    void Show();
    int GetStageNumber(int collected) const;

    const PiggyBankTimer& _timer;
    const PiggyBankSerializableConfig& _config;
    PrefsManager& _prefs;
    LiveEvents& _liveEvents;
    Reactive<bool> _isAvailable;
    bool _hasRecord = false, _isPurchased = false;
    std::string _id; // of the one that is there, unlike that of any other, also on other devices
    Subscriptions _lifetimeDisposables;
};
