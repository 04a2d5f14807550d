#pragma once
#include "engine/reactive/Reactive.h"

class PrefsManager;

// The gems (hard currency), scrambled against tampering: where number and checksum don't match there are none.
class HardBalanceProvider {
public:
    explicit HardBalanceProvider(PrefsManager& prefs) : _prefs(prefs) { LoadData(); }
    const Reactive<int>& HardBalance() const { return _hardBalance; }
    void Change(int amount);
    void LoadData();

private:
    void SaveData();
    PrefsManager& _prefs;
    Reactive<int> _hardBalance;
};
