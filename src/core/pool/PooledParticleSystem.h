#pragma once
#include <vector>

#include "core/pool/PooledBehaviour.h"
#include "engine/frame/Random.h"
#include "engine/scene/Math.h"
#include "engine/world/particles/ParticleSystem.h"

// An effect from the pool. It plays when it appears, and returns by itself after the longest life of a particle. Where
// particles are born later than that allows, its content lists the particle systems and says when it returns.
class PooledParticleSystem : public PooledBehaviour {
public:
    std::vector<ParticleSystem*> _particleSystems; // none: all here and below

    void Skip(double seconds); // as if it had appeared so much earlier
    void Stop();               // what is in the air goes on to its end

    void OnSpawnFromPool() override;
    void OnReturnToPool() override;

private:
    void Restart();              // from the start, with other chances
    void CalculateFreeTimeout(); // the longest life of a particle

    friend Container;
    struct Needs {
        Random& random;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(PooledParticleSystem, (PooledBehaviour), (_particleSystems))
