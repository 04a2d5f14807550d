/*
 * Finds the longest particle lifetime in a list of systems or below an object.
 */
#include "core/pool/ParticleUtility.h"

#include <algorithm>
#include <stdexcept>

#include "engine/scene/Object.h"
#include "engine/world/particles/ParticleSystem.h"

float ParticleUtility::GetMaxLifetime(const ParticleSystem& system) { return system.LongestLifetime(); }

float ParticleUtility::CalculateMaxLifetime(const std::vector<ParticleSystem*>& systems) {
    if (systems.empty())
        throw std::invalid_argument(
            "_Morvek._Infrastructure._PoolAndParticles.ParticleUtility CalculateMaxLifetime: particle systems is null "
            "or empty");
    float longest = 0;
    // Each pointer is dereferenced, so none may be null. Lifetimes of 1.5 and 3 seconds give 3.
    for (const ParticleSystem* system : systems) longest = std::max(longest, GetMaxLifetime(*system));
    return longest;
}

// An object with no particle systems below it ends in the exception above, not in 0.
float ParticleUtility::CalculateMaxLifetime(const Object& particlesParent) {
    return CalculateMaxLifetime(particlesParent.FindAllBelow<ParticleSystem>());
}
