#pragma once
#include <boost/describe.hpp>

#include "engine/frame/CancelToken.h"
#include "engine/frame/Task.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Given.h"

class CloudBootstrapPart;
class Container;
class GameStats;
class IdleCurrencyBalance;
class MNonConsumables;
class Object;
class OfflineRunningTracker;
class PrefsManager;
class Scenes;
enum class InvestCoinSource;
struct RewardEvents;

struct IdleCurrencySavedData {        // InvestCoins
    Reactive<double> IdleCurrency;    // in the storage
    Reactive<double> NonIdleCurrency; // of passed sub-stages, still on the road
    Reactive<double> StageRewards;    // likewise of stages
};
BOOST_DESCRIBE_STRUCT(IdleCurrencySavedData, (), (IdleCurrency, NonIdleCurrency, StageRewards))

// Idle income: the storage that fills by itself, while the game is away, too, from the first run on; and what lies on
// the road. That is the player's already: what nobody picked up comes at the next start.
class IdleCurrencyController {
public:
    void Construct(CloudBootstrapPart& cloudBootstrapPart);
    static constexpr auto Inject = &IdleCurrencyController::Construct;

    const Reactive<double>& IdleCurrency() const { return _savedData.IdleCurrency; }
    const Reactive<double>& NonIdleCurrency() const { return _savedData.NonIdleCurrency; }
    const Reactive<double>& AllStageRewards() const { return _savedData.StageRewards; }
    const Reactive<bool>& IsFull() const { return _isFull; }

    void Start(); // the player runs; before the first time nothing comes

    // While somebody runs, coins on the road bring what would come by itself.
    void EnableAutoMode();
    void DisableAutoMode();
    bool IsAutoModeEnabled() const { return _isAutoModeEnabled; }

    void AddCurrencyByElapsedTime(float seconds); // until now; as much as the storage takes

    // Empties the storage into the purse: once, twice after an ad, three times for gems. Coins fly from there. False,
    // and nothing happens, when it is empty or gems are missing.
    static constexpr int HardCurrencyAmount = 50; // gems
    static constexpr double LeastForGems = 1;     // in the storage: they would buy hardly anything else
    bool CollectAllIdleCurrency(InvestCoinSource source, const Object* from = nullptr);

    void GrantOnRoad(double subStageReward, double stageReward);
    void PickUpNonIdleCurrency(double amount) { PickUp(_savedData.NonIdleCurrency, amount); }
    void PickUpStageReward(double amount) { PickUp(_savedData.StageRewards, amount); }

    void BeginAnew(); // with an empty storage, and the income of now

private:
    void Load();
    void GoOn();
    Task<> GoOnOnceSaved();
    void LoadProgress();
    void AddCurrencyFromPreviousSession();
    void AddCurrencyForOffline(float seconds);
    void AddIdleCurrency(double amount);
    void UpdateIsFull();
    void SaveData() const;
    bool IsStarted() const;
    void PickUp(Reactive<double>& from, double amount);
    Task<> FillStorage();

    friend Container;
    struct Needs {
        IdleCurrencyBalance& idleCurrencyBalance;
        OfflineRunningTracker& offlineRunningTracker;
        const MNonConsumables& mNonConsumables;
        GameStats& gameStats;
        PrefsManager& prefsManager;
        RewardEvents& rewardEvents;
        Scenes& scenes;
    };
    Given<Needs> _needs;
    IdleCurrencySavedData _savedData;
    Reactive<bool> _isFull;
    bool _isAutoModeEnabled = false;
    CancelSource _filling;
    Subscriptions _lifetime;
};
