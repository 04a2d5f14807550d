/*
 * Measures what an object and its children show: the box round their models, and how far a ray
 * goes until it meets one. Both walk down the tree, skip children that are not active together
 * with what is below them, and bring the models and the question into one space.
 */
#include "engine/world/models/ModelBounds.h"

#include <algorithm>
#include <glm/gtx/intersect.hpp>
#include <limits>

#include "engine/scene/Object.h"
#include "engine/scene/Scene.h"
#include "engine/world/camera/Camera.h"
#include "engine/world/models/Model.h"

static void Hold(Mesh::Box& box, const Object& object, const Mat4& fromWorld) {
    if (const auto* model = object.Find<Model>(); model && model->Shown()) {
        const Mesh::Box own = model->Shown()->Bounds();
        // A turn can make any corner the outermost, so all eight are taken along. The box may be
        // larger than the turned mesh needs.
        for (int corner = 0; corner < 8; ++corner) {
            const Vec3 place(corner & 1 ? own.low.x : own.high.x, corner & 2 ? own.low.y : own.high.y,
                             corner & 4 ? own.low.z : own.high.z);
            const Vec3 there(fromWorld * object.World() * Vec4(place, 1));
            box = {glm::min(box.low, there), glm::max(box.high, there)};
        }
    }
    for (const auto& child : object.Children())
        if (child->IsActiveItself()) Hold(box, *child, fromWorld);
}

Mesh::Box BoundsOf(const Object& thing, const Object& in) {
    static constexpr float Far = std::numeric_limits<float>::max();
    // Starts inside out, so that the first corner sets both ends. If it is still so afterwards, no
    // model was found.
    Mesh::Box box{Vec3(Far), Vec3(-Far)};
    Hold(box, thing, glm::inverse(in.World()));
    return box.low.x > box.high.x ? Mesh::Box{} : box;
}

Vec3 OutletOf(const Object& building) {
    const Mesh::Box box = BoundsOf(building, building.In().Root());
    return {(box.low.x + box.high.x) / 2, box.high.y, box.high.z};
}

namespace {

constexpr float Never = std::numeric_limits<float>::infinity();

bool GoesThrough(const Mesh::Box& box, const Ray& ray) {
    // Tells when the ray crosses the two planes of each axis. A direction of 0 gives infinities,
    // which set no limit if it starts between them.
    const Vec3 low = (box.low - ray.from) / ray.direction, high = (box.high - ray.from) / ray.direction;
    const Vec3 in = glm::min(low, high), out = glm::max(low, high);
    // It must have entered on all axes before it leaves on one: entering at 2 and 3 and leaving at
    // 5 and 6 is a hit. The 0 rules out boxes behind it.
    return std::max({in.x, in.y, in.z, 0.f}) <= std::min({out.x, out.y, out.z});
}

float DistanceTo(const Mesh& mesh, const Ray& ray) {
    float nearest = Never;
    if (!GoesThrough(mesh.Bounds(), ray)) return nearest;
    const auto meet = [&](Vec3 a, Vec3 b, Vec3 c) {
        Vec2 within;
        float distance = 0;
        if (glm::intersectRayTriangle(ray.from, ray.direction, a, b, c, within, distance) && distance > 0)
            nearest = std::min(nearest, distance);
    };
    for (const auto* corners : {&mesh.solid, &mesh.glass})
        for (std::size_t i = 0; i + 2 < corners->size(); i += 3)
            meet(mesh.vertices[(*corners)[i]].position, mesh.vertices[(*corners)[i + 1]].position,
                 mesh.vertices[(*corners)[i + 2]].position);
    for (std::size_t i = 0; i + 2 < mesh.water.size(); i += 3)
        meet(mesh.water[i].position, mesh.water[i + 1].position, mesh.water[i + 2].position);
    return nearest;
}

} // namespace

float DistanceTo(const Object& thing, const Ray& ray) {
    float nearest = Never;
    if (const auto* model = thing.Find<Model>(); model && model->Shown()) {
        // The ray goes into the model's space instead of its triangles coming out. The direction
        // keeps its changed length, so distances still count in lengths of the original direction
        // and can be compared between objects.
        const Mat4 toModel = glm::inverse(thing.World());
        nearest =
            DistanceTo(*model->Shown(), {Vec3(toModel * Vec4(ray.from, 1)), Vec3(toModel * Vec4(ray.direction, 0))});
    }
    for (const auto& child : thing.Children())
        if (child->IsActiveItself()) nearest = std::min(nearest, DistanceTo(*child, ray));
    return nearest;
}
