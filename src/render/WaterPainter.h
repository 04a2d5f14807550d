#pragma once
#include "render/gl/Handle.h"
#include "render/gl/Program.h"

// Cartoon water: a net of light that drifts, and foam at the rim.
class WaterPainter {
public:
    explicit WaterPainter(int shadowTaps);
    void Use() const; // then draw the water of meshes

private:
    Program _program;
    Texture _pattern;
};
