#include "engine/world/models/ModelBounds.h"

#include <limits>

#include "engine/scene/Object.h"
#include "engine/world/models/Model.h"

static void Hold(Mesh::Box& box, const Object& object, const Mat4& fromWorld) {
    if (const auto* model = object.Find<Model>(); model && model->Shown()) {
        const Mesh::Box own = model->Shown()->Bounds();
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
    Mesh::Box box{Vec3(Far), Vec3(-Far)};
    Hold(box, thing, glm::inverse(in.World()));
    return box.low.x > box.high.x ? Mesh::Box{} : box;
}
