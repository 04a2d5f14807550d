#pragma once
#include "engine/world/models/Mesh.h"

// The same mesh with fewer triangles, for who sees it from afar: each leaves the old surface, and the borders between
// its colours, by less than `error` units.
Mesh Coarsened(const Mesh& mesh, float error);
