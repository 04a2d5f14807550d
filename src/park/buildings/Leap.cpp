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
    show(0);
    return tweens.Value(0, 1, seconds, show).With(Ease::Linear).On(building).ForShow();
}

// Out and back.
static float Bow(float part) { return std::sin(glm::pi<float>() * part); }

// As high as that, it keeps its volume.
static Vec3 Squashed(float height) { return {1 / std::sqrt(height), height, 1 / std::sqrt(height)}; }

// Its foot as high over its place, and a bit larger, as if it came nearer.
static Swelling Lifted(Vec3 foot, float height, Vec3 size) {
    const Vec3 below = foot - Vec3(0, height / (size.y - 1), 0); // what grows from there rises as well
    return {size, below};
}

Tween Leap(Tweens& tweens, Object& building, double seconds) {
    static constexpr float Ducked = 0.28f, Risen = 0.66f, Hung = 0.74f; // shares of its time, at their ends
    static constexpr float Lower = 0.2f, Longer = 0.16f;                // shares of its height
    static constexpr float High = 0.35f, Least = 0.9f, Most = 1.8f;     // that too; units
    const float highest = std::clamp(2 * High * BoundsOf(building).Half().y, Least, Most);
    const auto at = [foot = FootOf(building), highest](float part) -> Swelling {
        if (part < Ducked) return {Squashed(1 - Lower * Bow(part / Ducked)), foot};
        const float height = part < Hung ? Evaluate(Ease::OutQuad, std::min(part, Risen) - Ducked, Risen - Ducked)
                                         : 1 - Evaluate(Ease::InQuad, part - Hung, 1 - Hung);
        return Lifted(foot, highest * height, Squashed(1.04f + Longer * Bow(height)));
    };
    return Swell(tweens, building, at, seconds);
}

Tween Rebound(Tweens& tweens, Object& building, float larger, double seconds) {
    static constexpr float Flat = 0.2f, Swings = 1.4f, Calms = 0.6f; // share of its height; in its time; how soon
    static constexpr float Most = 1.6f;                              // units that its top moves
    const float lowest = std::min(Flat, Most / std::max(2 * BoundsOf(building).Half().y, 1.f));
    const auto at = [foot = FootOf(building), lowest, larger](float part) -> Swelling {
        const float size = 1 + (larger - 1) * Bow(std::sqrt(part));
        const float swing = std::sin(glm::two_pi<float>() * Swings * part) * std::exp(-Calms * part) * (1 - part);
        return {size * Squashed(1 - 1.6f * lowest * swing), foot};
    };
    return Swell(tweens, building, at, seconds);
}

Tween ShineAlone(Tweens& tweens, Object& building, double seconds) {
    static constexpr float Brighter = 0.04f, Comes = 8, Goes = 3; // how soon: the larger, the sooner
    std::vector<Ref<Model>> models;
    for (Model* model : building.FindAllBelow<Model>()) models.emplace_back(*model);
    const auto shine = [models](const float& part) {
        const float strength = std::min({1.f, Comes * part, Goes * (1 - part)});
        for (const Ref<Model>& model : models)
            if (model) model->finish.glow = Color(1, 1, 1, Brighter * strength);
    };
    return tweens.Value(0, 1, seconds, shine).With(Ease::Linear).On(building).ForShow();
}
