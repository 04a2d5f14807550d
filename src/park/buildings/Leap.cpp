#include "park/buildings/Leap.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <vector>

#include "engine/motion/Tweens.h"
#include "engine/scene/Vectors.h"
#include "engine/world/models/Model.h"
#include "engine/world/models/ModelBounds.h"

static Vec3 FootOf(const Object& building) {
    const Mesh::Box box = BoundsOf(building);
    return building.ToWorld(With(box.Centre(), {.y = box.low.y}));
}

struct Swelling {
    Vec3 size; // times its own
    Vec3 from; // this place of the world, which stays where it is
};

// All of its parts as one, through the time from 0 to 1.
static Tween Swell(Tweens& tweens, Object& building, std::function<Swelling(float part)> at, double seconds) {
    std::vector<Ref<Model>> models;
    for (Model* model : building.FindAllBelow<Model>()) models.emplace_back(*model);
    const auto show = [models, at = std::move(at)](const float& part) {
        const Swelling now = at(part);
        for (const Ref<Model>& model : models) {
            if (!model) continue;
            model->swell = now.size;
            model->swellFrom = now.from;
        }
    };
    return tweens.Value(0, 1, seconds, show).With(Ease::Linear).On(building).ForShow();
}

// Out and back.
static float Bow(float part) { return std::sin(glm::pi<float>() * part); }

// As high as that, it keeps its volume.
static Vec3 Squashed(float height) { return {1 / std::sqrt(height), height, 1 / std::sqrt(height)}; }

static constexpr float LeavesGround = 0.15f, Hangs = 0.55f, Falls = 0.74f; // shares of a leap's time

// From 0 on the ground to 1 at the top.
static float Height(float part) {
    if (part < Hangs) return Evaluate(Ease::OutCubic, part - LeavesGround, Hangs - LeavesGround);
    return part < Falls ? 1 : 1 - Evaluate(Ease::InQuad, part - Falls, 1 - Falls);
}

Tween Leap(Tweens& tweens, Object& building, Vec3 top, float larger, double seconds) {
    static constexpr float Crouches = 0.24f; // share of its height
    const Vec3 foot = FootOf(building);
    const Vec3 below = foot - (top - foot) / (larger - 1); // what grows from there rises as well
    const auto at = [foot, below, larger](float part) -> Swelling {
        if (part < LeavesGround) return {Squashed(1 - Crouches * Bow(part / LeavesGround)), foot};
        return {Vec3(1 + (larger - 1) * Height(part)), below};
    };
    return Swell(tweens, building, at, seconds);
}

Tween Rebound(Tweens& tweens, Object& building, double seconds) {
    static constexpr float Lowest = 0.34f, Springs = 0.22f; // share of its height; of the time
    static constexpr float Larger = 0.75f, Most = 2.5f;     // share of its size; units that its top moves
    const float larger = std::min(Larger, Most / std::max(2 * BoundsOf(building).Half().y, 1.f));
    const auto at = [foot = FootOf(building), larger](float part) -> Swelling {
        if (part < Springs) return {Squashed(1 - Lowest * Bow(part / Springs)), foot};
        const float calm = (part - Springs) / (1 - Springs);
        return {Vec3(1 + larger * Bow(calm) * (1 - calm)), foot};
    };
    return Swell(tweens, building, at, seconds);
}
