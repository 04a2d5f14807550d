#pragma once
#include "engine/scene/Math.h"
#include "render/gl/Handle.h"
#include "render/gl/Program.h"

class Scene;

// Lays the deepest Dusk of a scene over what was drawn so far.
class DuskPainter {
public:
    DuskPainter();
    void Draw(const Scene& scene, const Mat4& viewProjection, bool overAll) const; // or only before what shines

private:
    Program _program;
    VertexArray _noVertices;
};
