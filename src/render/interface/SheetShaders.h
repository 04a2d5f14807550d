#pragma once
#include <vector>

#include "engine/widgets/drawing/Sheet.h"
#include "render/gl/Program.h"

// A shader for each kind of shape on the sheet: a common one would do the work of all for each pixel.
class SheetShaders {
public:
    SheetShaders();

    void Begin(int width, int height) const; // of the screen, in pixels
    const Program& Of(SheetQuad::Kind kind) const { return _programs[kind]; }

    // Where they find their textures: out of the way of the world's.
    enum TextureUnit { SceneryUnit = 5, AtlasUnit, PicturesUnit };

private:
    std::vector<Program> _programs;
};
