#pragma once
#include <memory>
#include <optional>

#include "rewards/CurrencyFlyAnimation.h"
#include "rewards/IRewardProvider.h"
#include "rewards/RewardEvents.h"

class EconomyEvents;
class GameStats;
class GemPromise;
class LevelStatsLoadSaver;
class ShownMoney;
struct LevelStats;

enum class RewardAnimationSpeed { Default, Accelerated };
BOOST_DESCRIBE_ENUM(RewardAnimationSpeed, Default, Accelerated)

// Receives the rewards of one currency in its scene. They are the player's at once; then their icons fly, and a counter
// goes up with each one that lands.
class RewardAnimator : public Component, public IRewardProvider {
public:
    static constexpr bool IsPerScene = true;

    RewardAnimationSpeed _animationSpeed = RewardAnimationSpeed::Default;
    int _sendAmount = 10; // icons of a large reward
    TemplateOf<FlyingPiece> _rewardPrefab;

    void Wake() override { ReceiveIn(In(), _needs->rewardEvents); }
    void OnDestroy() override;

    void GetReward(double amount, Vec3 startPoint) { CreateFlyAnimation(amount, startPoint); }
    void ShowFlight(Vec3 startPoint) { ShowFlight(startPoint, _sendAmount); }
    void ShowFlight(Vec3 startPoint, int icons); // that bring nothing: the player has it already
    void ForceClear() override { Clear(); }      // lands what flies
    const FlightTiming& Timing() const;
    void Subscribe() override;
    void Unsubscribe() override { _subscriptions.Clear(); }

protected:
    virtual const RewardEvents::Kind& Kind(const RewardEvents& events) const = 0;
    virtual Rect* Target() const = 0; // where icons fly to now
    virtual double Credited(double amount) const { return amount; }
    virtual void OnApplied(const RewardGrant& grant) = 0;
    virtual void OnAppliedImmediate(const RewardGrant& grant) { OnApplied(grant); } // without a flight
    virtual void Add(double amount) = 0;                                            // at once, without icons
    virtual void AddCurrency(double amount, const CurrencyFlyAnimation& flight) = 0;
    // Of ShowFlight, before it starts.
    virtual void OnShown(int /*icons*/, const CurrencyFlyAnimation&) {}
    // Adds, and lets the balance's counters go up share by share until they show it again.
    void CountUp(const Reactive<int>& balance, double amount, const CurrencyFlyAnimation& flight);
    void CountFrom(int before, const Reactive<int>& balance, const CurrencyFlyAnimation& flight) const; // only that
    void Report(const char* type, const RewardGrant& grant) const;
    BaseUI& UI() const { return _needs->baseUI; }

private:
    void CreateFlyAnimation(double amount, Vec3 startPoint, const Object* from = nullptr);
    CurrencyFlyAnimation& AddFlight(Rect& target);
    void Clear();

    friend Container;
    struct Needs {
        const RewardEvents& rewardEvents;
        EconomyEvents& economyEvents;
        MPool& mPool;
        MAudio& mAudio;
        MVibration& mVibration;
        BaseUI& baseUI;
        Tweens& tweens;
        Random& random;
    };
    Given<Needs> _needs;
    std::vector<std::shared_ptr<CurrencyFlyAnimation>> _activeFlyAnimations;
    Subscriptions _subscriptions;
};
BOOST_DESCRIBE_STRUCT(RewardAnimator, (), (_animationSpeed, _sendAmount, _rewardPrefab))

class MoneyRewardAnimator : public RewardAnimator {
public:
    using Super = RewardAnimator;

private:
    const RewardEvents::Kind& Kind(const RewardEvents& events) const override { return events.Money; }
    Rect* Target() const override;
    void OnApplied(const RewardGrant&) override {}
    void Add(double amount) override;
    void AddCurrency(double amount, const CurrencyFlyAnimation& flight) override;

    friend Container;
    struct Needs {
        LevelStats& levelStats;
        LevelStatsLoadSaver& levelStatsLoadSaver;
        ShownMoney& shownMoney;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(MoneyRewardAnimator, (RewardAnimator), ())

class GemRewardAnimator : public RewardAnimator {
public:
    using Super = RewardAnimator;

private:
    const RewardEvents::Kind& Kind(const RewardEvents& events) const override { return events.Gems; }
    Rect* Target() const override;
    double Credited(double amount) const override; // twice as much while the booster for that works
    void OnApplied(const RewardGrant& grant) override { Report("gems", grant); }
    void Add(double amount) override;
    void AddCurrency(double amount, const CurrencyFlyAnimation& flight) override;

    friend Container;
    struct Needs {
        GameStats& gameStats;
        const GemPromise& gemPromise;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(GemRewardAnimator, (RewardAnimator), ())

class TicketsRewardAnimator : public RewardAnimator {
public:
    using Super = RewardAnimator;

private:
    const RewardEvents::Kind& Kind(const RewardEvents& events) const override { return events.Tickets; }
    Rect* Target() const override;
    void OnApplied(const RewardGrant& grant) override;
    void Add(double amount) override;
    void AddCurrency(double amount, const CurrencyFlyAnimation& flight) override;

    friend Container;
    struct Needs {
        GameStats& gameStats;
    };
    Given<Needs> _needs;
    bool _thisPackFree = true; // not bought with money
};
BOOST_DESCRIBE_STRUCT(TicketsRewardAnimator, (RewardAnimator), ())
