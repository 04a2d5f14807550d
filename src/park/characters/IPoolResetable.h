#pragma once

// A part of a visitor that forgets its last visit when the visitor goes back to the pool.
class IPoolResetable {
public:
    virtual ~IPoolResetable() = default;
    virtual void PoolReset() {}
    virtual void PoolSpawn() {}
};
