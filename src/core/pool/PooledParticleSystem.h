#pragma once
#include <vector>

#include "core/pool/PooledBehaviour.h"
#include "engine/frame/Random.h"
#include "engine/scene/Math.h"
#include "engine/world/particles/ParticleSystem.h"

// An effect from the pool. It plays when it appears, and unless its content lists its particle systems, it returns by
// itself once the last particle is gone.
class PooledParticleSystem : public PooledBehaviour {
public:
    std::vector<ParticleSystem*> _particleSystems; // none: all here and below

    void Stop(); // what is in the air goes on to its end

    void OnSpawnFromPool() override;
    void OnReturnToPool() override;

    void Construct(Random& random) { _random = &random; }
    static constexpr auto Inject = &PooledParticleSystem::Construct;

private:
    void Restart();              // from the start, with other chances
    void CalculateFreeTimeout(); // the longest life of a particle

    Random* _random = nullptr;
};
BOOST_DESCRIBE_STRUCT(PooledParticleSystem, (PooledBehaviour), (_particleSystems))
