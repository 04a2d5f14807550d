#pragma once
#include "render/gl/Handle.h"
#include "render/gl/Program.h"

class Scene;

// Cartoon water: a net of light that drifts, foam at the rim, and the rings of what falls in.
class WaterPainter {
public:
    explicit WaterPainter(int shadowTaps);
    void Use(const Scene& scene) const; // then draw the water of meshes
    void UseLit(float strength) const;  // then draw it once more: lamps in it shine

private:
    void SetRings(const Scene& scene) const;

    Program _program, _lit;
    Texture _pattern;
};
