#pragma once
#include <string>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Given.h"

class Container;
class IdleRunningConfig;
class IdleRunningProgress;
class MNonConsumables;
class PrefsManager;
struct MetaBuffStats;

// How fast InvestCoins come by themselves, and how many the storage holds.
class IdleCurrencyBalance {
public:
    void Construct();
    static constexpr auto Inject = &IdleCurrencyBalance::Construct;

    const Reactive<double>& IncomePerSecond() const { return _incomePerSecond; }
    const Reactive<double>& NextIncomePerSecond() const { return _nextIncomePerSecond; } // after the next boss
    const Reactive<float>& MaxDuration() const { return _maxDuration; }                  // seconds
    const Reactive<double>& MaxStorageCapacity() const { return _maxStorageCapacity; }
    const Reactive<int>& IAPCoefficient() const { return _iapCoefficient; } // 2 with the permanent purchase

    static std::string PerHour(double incomePerSecond);

    // A new park doesn't tell of itself: its income comes with the next change of the run, the inner level or the
    // purchase.
    void RefreshOfflineIncomes();

private:
    double GetOfflineIncome(int innerLevel) const;
    void UpdateCapacity();

    friend Container;
    struct Needs {
        const IdleRunningConfig& idleRunningConfig;
        const IdleRunningProgress& idleRunningProgress;
        const MNonConsumables& mNonConsumables;
        const MetaBuffStats& metaBuffStats;
        const PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    Reactive<int> _iapCoefficient{1};
    Reactive<float> _maxDuration;
    Reactive<double> _incomePerSecond, _nextIncomePerSecond, _maxStorageCapacity;
    Subscriptions _lifetime;
};
