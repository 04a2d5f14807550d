#pragma once
#include "engine/scene/Math.h"
#include "render/gl/Handle.h"
#include "render/gl/Program.h"

class Scene;

// Darkens what was drawn so far by the deepest Dusk of a scene.
class DuskPainter {
public:
    DuskPainter();
    void Draw(const Scene& scene, const Mat4& viewProjection) const;

private:
    Program _program;
    VertexArray _noVertices;
};
