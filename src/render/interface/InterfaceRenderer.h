#pragma once
#include "engine/widgets/drawing/Sheet.h"
#include "render/gl/Handle.h"
#include "render/gl/Program.h"
#include "render/gl/RenderTarget.h"

class Interface;
class WidgetArt;

// Draws the whole interface over what is there already, in one go.
class InterfaceRenderer {
public:
    InterfaceRenderer(const Interface& interface, WidgetArt& art);

    void Draw(const Surface& into);

private:
    void UpdateAtlas();

    const Interface& _interface;
    Sheet _sheet;
    Program _program;
    VertexArray _quad;
    Buffer _quads;
    Texture _atlas;
    unsigned _atlasVersion = 0;
};
