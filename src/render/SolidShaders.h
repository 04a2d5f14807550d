#pragma once
#include <optional>

#include "engine/world/models/Finish.h"
#include "render/gl/Program.h"

// Shaders for everything that is made of meshes. Those for still things take vertices as they stand in the world, the
// others many copies at once, each at its own place and in its own tints.
struct SolidShaders {
    explicit SolidShaders(int shadowTaps);

    Program still, stillGlass;
    Program keptStill; // leaves in alpha how much sun there is, for the shadows to come
    Program moving, movingGlass;
    Program contour; // round people, and what has a rim
    Program marked;  // also its glass: its colours may be covered, crossed by a band of light, or half gone
    Program stillShadow, movingShadow;

    void BeginContour(float width, std::optional<Vec3> color = {}) const; // units
    void BeginMarked(const Finish& finish) const;
};
