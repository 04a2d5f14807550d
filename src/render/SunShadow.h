#pragma once
#include "engine/scene/Math.h"
#include "render/Light.h"
#include "render/gl/Handle.h"

class Camera;

// The shadows of one sun over what the camera sees. Those of still things are kept: they are drawn anew only when
// something still changes or the camera leaves the part of the world that they cover. Beyond that all lies in the sun.
class SunShadow {
public:
    explicit SunShadow(int size); // pixels along the shorter side

    // Covers what the camera sees up to this height. True when the still things have to be drawn again, between
    // BeginStill and End.
    bool Follow(const Camera& camera, float height);
    const Mat4& Projection() const { return _projection; }
    Vec2 Softness() const; // across the map, a third of the width of an edge

    void BeginStill();
    void BeginMoving(); // on top of a copy of the still ones
    void End();
    void Use() const;                      // for the shaders
    void UseStill(TextureUnit unit) const; // only the shadows of what stands still

private:
    struct Region { // across the light
        Vec2 low{0}, high{0};
    };
    struct Map {
        Texture texture;
        Framebuffer framebuffer;
    };
    void Make(Map& map) const;
    void Begin(const Map& map) const;

    int _width, _height;
    Map _still, _all;
    Region _covered;
    Mat4 _projection{0};
};
