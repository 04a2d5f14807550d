#pragma once
#include "engine/scene/Math.h"
#include "render/gl/Handle.h"
#include "render/gl/Program.h"
#include "render/gl/RenderTarget.h"

class SunShadow;

// The still world as a resting camera sees it: drawn once, it only gets the shadows of what moves for each picture.
// Without a graphics card that saves a third of the time.
class StillPicture {
public:
    explicit StillPicture(int shadowTaps);

    // True when it shows this view already; else the still world has to be drawn into it, with how much sun a place has
    // as alpha.
    bool Begin(const Mat4& viewProjection, int width, int height);
    void Forget() { _shown = Mat4(0); } // something still has changed

    void Draw(const SunShadow& shadow) const; // colours and depths, over all that was there

private:
    Program _program;
    VertexArray _noVertices;
    Framebuffer _framebuffer;
    Texture _colors, _depths;
    int _width = 0, _height = 0;
    Mat4 _shown{0}; // from the world to the screen
};
