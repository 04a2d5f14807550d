#pragma once
#include <memory>

#include "engine/scene/Component.h"
#include "events/periods/EventEndChecker.h"
#include "monetisation/piggybank/PiggyBankProgress.h"
#include "monetisation/piggybank/PiggyBankTimer.h"

class Clock;
class GameStats;
class LiveEvents;
class MLevelUpgrades;
class MRemoteConfig;
class OrderPromises;
class Purchases;
struct PurchaseOccasion;
struct RewardEvents;

// Every level upgrade drops gems into the piggy bank; who wants them buys it. Then it is gone until the next one comes.
class MPiggyBank : public Component {
public:
    static constexpr const char* StandardProduct = "com.vantrell.splashvale.piggy_bank_standard";
    static constexpr const char* PremiumProduct = "com.vantrell.splashvale.piggy_bank_premium";

    Reactive<bool> IsLookedAt; // in a window: it doesn't go while the player sees it

    void Construct(Purchases& purchases);
    static constexpr auto Inject = &MPiggyBank::Construct;
    void Wake() override;
    void OnDestroy() override;

    const PiggyBankTimer& Timer() const { return *_timer; }
    const PiggyBankProgress& Progress() const { return *_progress; }
    int CurrencyAmountPerAction() const { return _config.CurrencyAmountPerAction; }

    const char* ProductID() const;         // of the one that is there
    void ForceState(std::size_t position); // of its timer, for developers; nothing in a park without piggy bank

private:
    void Configure();
    void OnStatePassedOffline();
    void Collect();
    void RenewOrders();
    void ApplyPurchase(const PurchaseOccasion& occasion);

    friend Container;
    struct Needs {
        MGame& mGame;
        const GameStats& gameStats;
        const MRemoteConfig& mRemoteConfig;
        PrefsManager& prefsManager;
        const Clock& clock;
        LiveEvents& liveEvents;
        MLevelUpgrades& mLevelUpgrades;
        RewardEvents& rewardEvents;
        OrderPromises& orderPromises;
    };
    Given<Needs> _needs;
    PiggyBankSerializableConfig _config;
    bool _enabled = false, _isInvoked = false;
    Subscriptions _lifetimeDisposable;
    EventEndChecker _eventEndChecker{IsLookedAt, _lifetimeDisposable};
    std::unique_ptr<PiggyBankTimer> _timer;
    std::unique_ptr<PiggyBankProgress> _progress;
};
