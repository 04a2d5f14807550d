#pragma once
#include <string>

#include "engine/scene/Math.h"
#include "render/gl/Program.h"

// What every shader knows of the picture that is being drawn.
struct FrameValues {
    Mat4 viewProjection, shadowProjection;
    Vec4 right, up; // of the picture, in the world
    Vec4 toSun;
    Vec4 halfway;  // between the sun and the player
    Vec4 time;     // seconds
    Vec4 softness; // of the edges of shadows, across their map
    Vec4 bend;     // x and z of the camera, and how much the world sinks from there on
};
inline constexpr unsigned FrameValuesBinding = 0;

// One sun for the whole park, always from the player's right: there no tall thing shades a walkway. The sky lights what
// looks up, the ground what looks down.
extern const Vec3 ToSun;

inline constexpr float Brightest = 1.25f; // as BRIGHTEST in shaders

// Where shaders find their textures.
enum TextureUnit { ShadowMapUnit, PatternUnit, StillShadowMapUnit, StillColorsUnit, StillDepthsUnit };

// A program that knows the frame's values and light, and with the define TAPS what share of the sun reaches a place:
// `float sunlight(vec3 inShadowMap)`; `sunlightOn` asks another map.
Program LitProgram(const std::string& vertex, const std::string& fragment, const std::string& defines = {});
