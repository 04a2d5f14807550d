#pragma once
#include "engine/scene/Math.h"
#include "render/gl/Handle.h"
#include "render/gl/Program.h"

class Dusk;
class Scene;

// Lays the Dusks of a scene over what was drawn so far.
class DuskPainter {
public:
    DuskPainter();
    void Draw(const Scene& scene, const Mat4& viewProjection, bool overAll) const; // or only before what shines

private:
    void Draw(const Dusk& dusk, float strength, const Mat4& viewProjection) const;

    Program _program;
    VertexArray _noVertices;
};
