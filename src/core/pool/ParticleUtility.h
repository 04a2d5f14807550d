#pragma once
#include <vector>

class Object;
class ParticleSystem;

// How long effects live.
struct ParticleUtility {
    static float GetMaxLifetime(const ParticleSystem& system); // seconds, of a single particle
    static float CalculateMaxLifetime(const std::vector<ParticleSystem*>& systems);
    static float CalculateMaxLifetime(const Object& particlesParent);
};
