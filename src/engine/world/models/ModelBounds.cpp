#include "engine/world/models/ModelBounds.h"

#include <limits>

#include "engine/scene/Object.h"
#include "engine/world/models/Model.h"

static void Hold(Mesh::Box& box, const Object& object, const Mat4& toThing) {
    if (const auto* model = object.Find<Model>(); model && model->Shown()) {
        const Mesh::Box own = model->Shown()->Bounds();
        for (int corner = 0; corner < 8; ++corner) {
            const Vec3 place(corner & 1 ? own.low.x : own.high.x, corner & 2 ? own.low.y : own.high.y,
                             corner & 4 ? own.low.z : own.high.z);
            const Vec3 inThing(toThing * object.World() * Vec4(place, 1));
            box = {glm::min(box.low, inThing), glm::max(box.high, inThing)};
        }
    }
    for (const auto& child : object.Children())
        if (child->IsActiveItself()) Hold(box, *child, toThing);
}

Mesh::Box BoundsOf(const Object& thing) {
    static constexpr float Far = std::numeric_limits<float>::max();
    Mesh::Box box{Vec3(Far), Vec3(-Far)};
    Hold(box, thing, glm::inverse(thing.World()));
    return box.low.x > box.high.x ? Mesh::Box{} : box;
}
