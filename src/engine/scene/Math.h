#pragma once
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;
using Color = glm::vec4; // red, green, blue, alpha, from 0 to 1

// x points right, y up, z away from the player. Angles are in degrees and turn round z, then x, then y.
Quat Turned(Vec3 degrees);
Vec3 AnglesOf(Quat rotation);
Quat LookingAlong(Vec3 direction, Vec3 up = {0, 1, 0});
inline Vec3 ForwardOf(Quat rotation) { return rotation * Vec3(0, 0, 1); }
inline float FlatDistance(Vec3 a, Vec3 b) { return glm::length(Vec2(a.x - b.x, a.z - b.z)); }
