#pragma once
#include "core/pool/PooledBehaviour.h"

class Tweens;

enum class IdleRunningCurrencyType {
    Idle,        // what came by itself since the one before, for the storage
    NonIdle,     // a share of what the runner earned
    StageReward, // a bag that bursts into coins
};
BOOST_DESCRIBE_ENUM(IdleRunningCurrencyType, Idle, NonIdle, StageReward)

// Lies on the road until the runner touches it.
class IdleRunningCurrency : public PooledBehaviour {
public:
    using Super = PooledBehaviour;
    IdleRunningCurrencyType _type = IdleRunningCurrencyType::Idle;

    double reward = 0; // InvestCoins in a bag

    void AnimateAppearing();
    void OnSpawnFromPool() override;

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(IdleRunningCurrency, (PooledBehaviour), (_type))
