#pragma once
#include "engine/world/particles/ParticleSystem.h"
#include "render/gl/Program.h"

// For a ParticlePainter: each particle is a bulb whose light adds to what is round it.
Program LampProgram(ParticleLook);
