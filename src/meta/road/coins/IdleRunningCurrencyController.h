#pragma once
#include <boost/describe.hpp>

#include "engine/frame/Clock.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"
#include "meta/road/coins/IdleRunningCurrency.h"

class Collisions;
class CurrencySpawner;
class DashBalance;
class IdleCurrencyController;
class IdleRunningAccelerator;
class IdleRunningCharacter;
class IdleRunningLevel;
class IdleRunningProgress;
class MAudio;
class OfflineRunningTracker;

// What coins on the road are worth. Each pays when it has landed on its counter; until then its share is kept with all
// that lies on the road, so that none is lost and none comes twice.
class IdleRunningCurrencyController : public Component {
public:
    Ref<CurrencySpawner> _currencySpawner;

    struct Picked {
        IdleRunningCurrencyType type;
        Vec3 place;
        double reward; // in a bag
    };
    Signal<Picked> CurrencyGot;

    void Begin(const IdleRunningLevel& level, const IdleRunningCharacter& runner,
               const IdleRunningAccelerator& accelerator);
    void Update() override;
    void End();

    // Who has landed pays.
    void OnIdleAnimated();
    void OnNonIdleAnimated();
    void OnStageRewardAnimated(double share);

    CurrencySpawner& Spawner() const { return *_currencySpawner; }

private:
    float GetMinSpawnDistance() const;
    void ProvideSubStageReward() const;
    void ProvideStageReward() const;
    void PickUp();

    friend Container;
    struct Needs {
        const IdleRunningProgress& idleRunningProgress;
        const DashBalance& dashBalance;
        IdleCurrencyController& idleCurrencyController;
        const OfflineRunningTracker& offlineRunningTracker;
        Collisions& collisions;
        MAudio& mAudio;
        const Clock& clock;
    };
    Given<Needs> _needs;
    const IdleRunningLevel* _level = nullptr; // none: nobody runs
    const IdleRunningCharacter* _runner = nullptr;
    const IdleRunningAccelerator* _accelerator = nullptr;
    Instant _lastIdleGotTime{};
    Subscriptions _stay;
};
BOOST_DESCRIBE_STRUCT(IdleRunningCurrencyController, (), (_currencySpawner))
