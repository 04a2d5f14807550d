/*
 * Stretches the models of a building along their height and narrows them to match, in a swing that
 * fades to rest. The height and foot are measured once at the start; each step of the tween then
 * sets the same swell on all the models.
 */
#include "park/buildings/Wobble.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/motion/Tweens.h"
#include "engine/scene/Vectors.h"
#include "engine/world/models/Model.h"
#include "engine/world/models/ModelBounds.h"

// Out and back one and a half times, ever less.
static float Swing(float part) {
    static constexpr float First = 0.76f, HalfTurns = 9.425f;
    // The sine peaks near a sixth of the way, where the fading has left about 0.76; dividing by
    // that makes the first swing reach the full share.
    return std::sin(HalfTurns * part) * std::pow(1 - part, 1.6f) / First;
}

Tween Wobble(Tweens& tweens, Object& building, float by, double seconds) {
    static constexpr float Furthest = 1; // units that the top of a high one moves
    static constexpr float Calms = 9;    // how soon an earlier one has gone
    const Mesh::Box box = BoundsOf(building);
    // A building 4 units high gets at most 0.25, however large a share is asked for.
    const float high = std::max(box.high.y - box.low.y, 1.f), most = Furthest / high;
    const Vec3 foot = building.ToWorld(With(box.Centre(), {.y = box.low.y}));
    std::vector<Ref<Model>> models;
    for (Model* model : building.FindAllBelow<Model>()) models.emplace_back(*model);
    // What an earlier wobble left is taken over and fades out, so a new one starts without a jump.
    const float before = models.empty() ? 0 : models.front()->swell.y - 1;
    const auto swell = [models, foot, before, by = std::clamp(by, -most, most)](const float& part) {
        const float taller = 1 + by * Swing(part) + before * std::pow(1 - part, Calms);
        // Keeps the volume: 1.25 times as tall is about 0.89 times as wide and deep.
        const float wider = 1 / std::sqrt(taller);
        for (const Ref<Model>& model : models) {
            if (!model) continue;
            model->swell = {wider, taller, wider};
            model->swellFrom = foot;
        }
    };
    return tweens.Value(0, 1, seconds, swell).With(Ease::Linear).On(building).ForShow();
}
