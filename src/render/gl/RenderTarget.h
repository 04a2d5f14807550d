#pragma once
#include "render/gl/Handle.h"

// Something to draw into: a window (framebuffer 0) or a target of our own.
struct Surface {
    GLuint framebuffer = 0;
    int width = 0, height = 0;

    void Bind() const;
    void CopyTo(const Surface& other) const; // smoothly, when the sizes differ
};

// A picture in memory.
class RenderTarget {
public:
    RenderTarget(int width, int height);              // for what is flat or copied
    RenderTarget(int width, int height, int samples); // for a world, with depth; 0 samples: edges aren't smoothed

    int Width() const { return _width; }
    int Height() const { return _height; }
    Surface Drawing() const { return {_drawn, _width, _height}; }
    Surface Resolved() const; // the finished picture
    GLuint Pixels() const { return _pixels; }

private:
    int _width, _height, _samples = 0;
    Framebuffer _drawn, _resolved;
    Renderbuffer _sampled, _depth;
    Texture _pixels;
};
