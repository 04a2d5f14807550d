#pragma once
#include <vector>

#include "engine/scene/Math.h"

class Process;
class Scene;

// The first park with its guests strolling about, to be looked at and dragged.
void AddPromenade(Process& process, Scene& scene);

// Guests who walk from one of these places to another, stay for a moment, and walk on.
void AddStrollers(Process& process, Scene& scene, int count, const std::vector<Vec3>& places);
