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

// Its foot so far off its place.
static Swelling Moved(Vec3 foot, Vec3 by, Vec3 size) {
    static constexpr float Least = 0.001f; // only what grows or shrinks moves
    Swelling moved{size, foot};
    for (int axis = 0; axis < 3; ++axis) {
        if (by[axis] == 0) continue;
        if (std::abs(size[axis] - 1) < Least) moved.size[axis] = 1 + Least;
        moved.from[axis] -= by[axis] / (moved.size[axis] - 1);
    }
    return moved;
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
        return Moved(foot, {0, highest * height, 0}, Squashed(1.04f + Longer * Bow(height))); // as if it came nearer
    };
    return Swell(tweens, building, at, seconds);
}

Tween Rebound(Tweens& tweens, Object& building, float larger, Vec3 there) {
    static constexpr double Swings = 0.45, Shows = 1.3;             // seconds: all of it; where it grows as well
    static constexpr float Grown = 0.08f, Settles = 0.5f;           // shares of its time
    static constexpr float Flat = 0.2f, Turns = 1.4f, Calms = 0.6f; // share of its height; in the former; how soon
    static constexpr float Most = 1.6f;                             // units that its top moves
    const double seconds = larger > 1 ? Shows : Swings;
    const Vec3 foot = FootOf(building), way = larger > 1 ? GetX0Z(there - foot) : Vec3(0);
    const float lowest = std::min(Flat, Most / std::max(2 * BoundsOf(building).Half().y, 1.f));
    const float swings = static_cast<float>(seconds / Swings);
    const auto at = [foot, way, lowest, larger, swings](float part) -> Swelling {
        const float grown = glm::smoothstep(0.f, Grown, part) - glm::smoothstep(Settles, 1.f, part);
        const float swung = std::min(part * swings, 1.f);
        const float swing = std::sin(glm::two_pi<float>() * Turns * swung) * std::exp(-Calms * swung) * (1 - swung);
        return Moved(foot, grown * way, glm::mix(1.f, larger, grown) * Squashed(1 - 1.6f * lowest * swing));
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
