#include "core/pool/PooledBehaviour.h"

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Scene.h"

static const ContentKind<PooledBehaviour> pooledBehaviourKind;

// With what it was attached to: the pool must not look for it any more.
PooledBehaviour::~PooledBehaviour() {
    _freeTimer.Cancel();
    if (_pool) _pool->_busyObjects.erase(this);
}

void PooledBehaviour::SetFreeTimeout(float seconds) {
    _freeTimeout = seconds;
    if (IsActive()) RestartFreeTimer();
}

void PooledBehaviour::ReturnToPool() {
    if (_pool) _pool->TryFree(*this);
}

void PooledBehaviour::OnSpawnFromPool() {
    if (_freeAfterTime) RestartFreeTimer();
    if (const auto once = std::exchange(InstanceSpawned, {})) once();
    Spawned.Raise(this);
}

void PooledBehaviour::OnReturnToPool() {
    _freeTimer.Cancel();
    if (const auto once = std::exchange(InstanceReturned, {})) once();
    Returned.Raise(this);
}

void PooledBehaviour::RestartFreeTimer() {
    _freeTimer.Cancel();
    if (_freeTimeout <= 0.01f) return;
    _freeTimer = CancelSource(In().life.Token()); // a window that closes above it doesn't end it
    In().routines.Start("free timer", _freeTimer.Token(), FreeAfter(_freeTimeout));
}

Task<> PooledBehaviour::FreeAfter(float seconds) {
    co_await Seconds{seconds};
    ReturnToPool();
}
