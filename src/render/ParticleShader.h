#pragma once
#include "engine/world/particles/ParticleSystem.h"
#include "render/gl/Program.h"

// For a ParticlePainter: each particle is flat, with four corners.
Program ParticleProgram(ParticleLook look);
