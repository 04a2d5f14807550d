#pragma once
#include <memory>
#include <optional>

#include "rewards/CurrencyFlyAnimation.h"
#include "rewards/RewardEvents.h"

class GameStats;
class LevelStatsLoadSaver;
class MAnalytics;
class ShownMoney;
struct LevelStats;

enum class RewardAnimationSpeed { Default, Accelerated };
BOOST_DESCRIBE_ENUM(RewardAnimationSpeed, Default, Accelerated)

// Receives the rewards of one currency in its scene. They are the player's at once; then their icons fly, and a counter
// goes up with each one that lands.
class RewardAnimator : public Component {
public:
    RewardAnimationSpeed _animationSpeed = RewardAnimationSpeed::Default;
    int _sendAmount = 10; // icons of a large reward
    TemplateOf<PooledBehaviour> _rewardPrefab;

    void Construct(MPool& pool, MAudio& audio, MVibration& vibration, BaseUI& ui, Tweens& tweens, Random& random,
                   const RewardEvents& events, MAnalytics& analytics);
    static constexpr auto Inject = &RewardAnimator::Construct;
    void Wake() override { Subscribe(); }
    void OnDestroy() override;

    void GetReward(double amount, Vec3 startPoint) { CreateFlyAnimation(amount, startPoint); }
    void ForceClear() { Clear(); } // lands what flies, at once
    void Subscribe();              // while its scene is in front
    void Unsubscribe() { _subscriptions.Clear(); }

protected:
    virtual const RewardEvents::Kind& Kind(const RewardEvents& events) const = 0;
    virtual Rect* Target() const = 0; // where icons fly to now
    virtual void OnApplied(const RewardGrant& grant) = 0;
    virtual void OnAppliedImmediate(const RewardGrant& grant) = 0;
    virtual void AddCurrency(double amount, const CurrencyFlyAnimation& flight) = 0;
    void Report(const char* type, const RewardGrant& grant) const;
    BaseUI& UI() const { return _needs->ui; }

private:
    void CreateFlyAnimation(double amount, Vec3 startPoint);
    void Clear();

    std::optional<FlightNeeds> _needs;
    const RewardEvents* _events = nullptr;
    MAnalytics* _analytics = nullptr;
    std::vector<std::shared_ptr<CurrencyFlyAnimation>> _activeFlyAnimations;
    Subscriptions _subscriptions;
};
BOOST_DESCRIBE_STRUCT(RewardAnimator, (), (_animationSpeed, _sendAmount, _rewardPrefab))

class MoneyRewardAnimator : public RewardAnimator {
public:
    using Super = RewardAnimator;
    void Construct(LevelStats& levelStats, LevelStatsLoadSaver& levelStatsSaver, ShownMoney& shown);
    static constexpr auto Inject = &MoneyRewardAnimator::Construct;

private:
    const RewardEvents::Kind& Kind(const RewardEvents& events) const override { return events.Money; }
    Rect* Target() const override;
    void OnApplied(const RewardGrant&) override {}
    void OnAppliedImmediate(const RewardGrant& grant) override { Add(grant.amount); }
    void AddCurrency(double amount, const CurrencyFlyAnimation& flight) override;
    void Add(double amount) const;

    LevelStats* _levelStats = nullptr;
    LevelStatsLoadSaver* _levelStatsSaver = nullptr;
    ShownMoney* _shown = nullptr;
};
BOOST_DESCRIBE_STRUCT(MoneyRewardAnimator, (RewardAnimator), ())

class GemRewardAnimator : public RewardAnimator {
public:
    using Super = RewardAnimator;
    void Construct(GameStats& stats) { _stats = &stats; }
    static constexpr auto Inject = &GemRewardAnimator::Construct;

private:
    const RewardEvents::Kind& Kind(const RewardEvents& events) const override { return events.Gems; }
    Rect* Target() const override;
    void OnApplied(const RewardGrant& grant) override { Report("gems", grant); }
    void OnAppliedImmediate(const RewardGrant& grant) override;
    void AddCurrency(double amount, const CurrencyFlyAnimation& flight) override;

    GameStats* _stats = nullptr;
};
BOOST_DESCRIBE_STRUCT(GemRewardAnimator, (RewardAnimator), ())

class TicketsRewardAnimator : public RewardAnimator {
public:
    using Super = RewardAnimator;
    void Construct(GameStats& stats) { _stats = &stats; }
    static constexpr auto Inject = &TicketsRewardAnimator::Construct;

private:
    const RewardEvents::Kind& Kind(const RewardEvents& events) const override { return events.Tickets; }
    Rect* Target() const override;
    void OnApplied(const RewardGrant& grant) override;
    void OnAppliedImmediate(const RewardGrant& grant) override;
    void AddCurrency(double amount, const CurrencyFlyAnimation& flight) override;

    GameStats* _stats = nullptr;
    bool _thisPackFree = true; // not bought with money
};
BOOST_DESCRIBE_STRUCT(TicketsRewardAnimator, (RewardAnimator), ())
