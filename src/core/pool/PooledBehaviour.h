#pragma once
#include <boost/describe.hpp>
#include <functional>

#include "engine/reactive/Signal.h"
#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"

class MPool;

// Base of everything that is taken from the pool and given back.
class PooledBehaviour : public Component {
public:
    float _freeTimeout = 0;     // seconds of game time until it returns by itself; 0.01 or less: never
    bool _freeAfterTime = true; // whether a spawn starts that timer

    Signal<PooledBehaviour*> Spawned, Returned;
    std::function<void()> InstanceSpawned, InstanceReturned; // called at the next one only

    void SetFreeTimeout(float seconds); // restarts the timer of an active instance
    void ReturnToPool();                // does nothing when it is not in use

    ~PooledBehaviour() override;
    virtual void OnSpawnFromPool();
    virtual void OnReturnToPool();

private:
    friend class MPool;
    void RestartFreeTimer();
    Task<> FreeAfter(float seconds);

    Ref<MPool> _pool;
    CancelSource _freeTimer;
};
BOOST_DESCRIBE_STRUCT(PooledBehaviour, (), (_freeTimeout, _freeAfterTime))
