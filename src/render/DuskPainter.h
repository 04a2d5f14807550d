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
    void DrawRound(const Dusk& dusk, float strength, const Mat4& viewProjection) const; // round what stays light
    void DrawEven(Vec3 night, Vec4 part) const;
    void Cover(const Program& program, Vec4 part, GLenum withSource, GLenum withPicture) const; // blended so

    Program _round, _even;
    VertexArray _noVertices;
};
