/*
 * Plays a group of particle systems anew at each spawn and clears them on return. If no list is
 * set, the first spawn finds the systems and derives the timeout from them; later spawns reuse
 * both.
 */
#include "core/pool/PooledParticleSystem.h"

#include <algorithm>
#include <limits>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

static const ContentKind<PooledParticleSystem> pooledParticleSystemKind;

void PooledParticleSystem::OnSpawnFromPool() {
    // The base may start the timer with the old timeout. CalculateFreeTimeout then restarts it on
    // an active instance.
    PooledBehaviour::OnSpawnFromPool();
    if (_particleSystems.empty()) CalculateFreeTimeout();
    Restart();
}

void PooledParticleSystem::OnReturnToPool() {
    PooledBehaviour::OnReturnToPool();
    for (ParticleSystem* system : _particleSystems) {
        system->Clear();
        system->Stop();
    }
}

void PooledParticleSystem::Restart() {
    for (ParticleSystem* system : _particleSystems) {
        system->Clear();
        system->Stop();
        // Each system draws its own seed, set between Stop and Play.
        system->SetSeed(
            static_cast<std::uint32_t>(_needs->random.Whole("ParticleSeed", 0, std::numeric_limits<int>::max())));
        system->Play();
    }
}

void PooledParticleSystem::Skip(double seconds) {
    for (ParticleSystem* system : _particleSystems) system->Skip(seconds);
}

void PooledParticleSystem::Stop() {
    for (ParticleSystem* system : _particleSystems) system->Stop();
}

void PooledParticleSystem::CalculateFreeTimeout() {
    _particleSystems = Owner().FindAllBelow<ParticleSystem>();
    // Without this check the timeout would be 0, which never returns the instance.
    if (_particleSystems.empty())
        throw std::logic_error(
            "_Morvek._Infrastructure._PoolAndParticles.PooledParticleSystem: particle systems was not found in " +
            Owner().name);
    float longest = 0;
    for (const ParticleSystem* system : _particleSystems) longest = std::max(longest, system->LongestLifetime());
    SetFreeTimeout(longest);
}
