#pragma once
#include "render/gl/Handle.h"
#include "render/gl/Program.h"
#include "render/gl/RenderTarget.h"

// Antialiasing: smooths the edges of a finished picture, for devices that can't afford several samples a pixel.
class EdgeSmoother {
public:
    EdgeSmoother();
    void Draw(const RenderTarget& from, const Surface& into) const; // of the same size

private:
    Program _program;
    VertexArray _noVertices;
};
