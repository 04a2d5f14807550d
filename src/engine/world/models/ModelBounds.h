#pragma once
#include "engine/world/models/Mesh.h"

class Object;
struct Ray;

// Box round all models that show below `thing`, in the coordinates of `in`; `thing` itself may be hidden. Empty at 0
// when there is none.
Mesh::Box BoundsOf(const Object& thing, const Object& in);
inline Mesh::Box BoundsOf(const Object& thing) { return BoundsOf(thing, thing); }

// Where things leap out of it in the world: the middle of its roof's far edge, behind what is written on it.
Vec3 OutletOf(const Object& building);

// How far the ray goes until it meets a model that shows below `thing`; infinitely far when it meets none.
float DistanceTo(const Object& thing, const Ray& ray);
