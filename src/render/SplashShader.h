#pragma once
#include "engine/world/particles/ParticleSystem.h"
#include "render/gl/Program.h"

// A splash is one thin wall of water round whatever fell. It stands in the world: behind that at the back and before it
// in front. It leaps up, opens, and sinks back into a ring of foam that runs out and leaves the ground wet for a
// moment.
inline constexpr int SplashSides = 32;
inline constexpr int SplashCorners = 2 * (SplashSides + 1); // a strip, all round
Program SplashProgram(ParticleLook);
