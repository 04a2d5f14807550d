#include "core/pool/PooledParticleSystem.h"

#include <limits>

#include "core/pool/ParticleUtility.h"
#include "engine/scene/Object.h"

void PooledParticleSystem::OnSpawnFromPool() {
    PooledBehaviour::OnSpawnFromPool();
    if (_particleSystems.empty()) CalculateFreeTimeout();
    Restart();
}

void PooledParticleSystem::OnReturnToPool() {
    PooledBehaviour::OnReturnToPool();
    for (ParticleSystem* system : _particleSystems) {
        system->Stop();
        system->Clear();
    }
}

void PooledParticleSystem::Restart() {
    for (ParticleSystem* system : _particleSystems) {
        system->Clear();
        system->Stop();
        system->SetSeed(static_cast<std::uint32_t>(_random->Whole("ParticleSeed", 0, std::numeric_limits<int>::max())));
        system->Play();
    }
}

void PooledParticleSystem::Stop() {
    for (ParticleSystem* system : _particleSystems) system->Stop();
}

void PooledParticleSystem::Scale(Vec3 scale) {
    for (ParticleSystem* system : _particleSystems) system->Owner().SetLocalScale(scale);
}

void PooledParticleSystem::CalculateFreeTimeout() {
    if (_particleSystems.empty()) _particleSystems = Owner().FindAllBelow<ParticleSystem>();
    if (_particleSystems.empty())
        throw std::logic_error(
            "_Morvek._Infrastructure._PoolAndParticles.PooledParticleSystem: particle systems was not found in " +
            Owner().name);
    SetFreeTimeout(ParticleUtility::CalculateMaxLifetime(_particleSystems));
}

float PooledParticleSystem::GetFreeTimeout() {
    if (FreeTimeout() == 0) CalculateFreeTimeout();
    return FreeTimeout();
}
