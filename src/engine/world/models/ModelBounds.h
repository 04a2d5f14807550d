#pragma once
#include "engine/world/models/Mesh.h"

class Object;

// Box round all models that show below the object, in its own coordinates; empty at 0 when there is none. Whether the
// object itself shows doesn't matter.
Mesh::Box BoundsOf(const Object& thing);
