/*
 * Drives a growing ring of light by writing its radius and look into the finish of many models and
 * figures, with one tween for all of them. The same linear speed lies behind SecondsTo, so callers
 * can time other things to the ring's arrival.
 */
#include "park/buildings/LightWave.h"

#include <algorithm>

#include "engine/motion/Tweens.h"
#include "engine/scene/Object.h"
#include "engine/scene/Ref.h"
#include "engine/scene/Vectors.h"
#include "engine/world/models/Figure.h"
#include "engine/world/models/Model.h"

double LightWave::SecondsTo(Vec3 place) const {
    // A place 26 units away, with start 2 and speed 12, is reached after 2 seconds; one inside the
    // start counts as 0.
    return static_cast<double>(std::max(FlatDistance(place, from) - start, 0.f) / speed);
}

void LightWave::Run(Tweens& tweens, Object& lasting, const std::vector<Model*>& models,
                    const std::vector<Figure*>& people) const {
    struct Lit {
        Ref<Component> thing;
        // Points into the component itself, so it may be used only after `thing` has been tested.
        Finish* finish;
    };
    std::vector<Lit> all;
    for (Model* model : models) all.push_back({*model, &model->finish});
    for (Figure* person : people) all.push_back({*person, &person->finish});
    // Copies the wave, as the tween outlasts this call.
    const auto shine = [all, wave = *this](const float& place) {
        for (const auto& [thing, finish] : all) {
            if (!thing) continue;
            finish->waveReach = wave.reach;
            finish->waveFrom = {wave.from.x, wave.from.z};
            finish->waveClears = wave.clears;
            finish->sweepPlace = place;
            finish->sweepWidth = wave.width;
            finish->sweepColor = Color(1, 0.84f, 0.25f, wave.covers);
            // Without hops the ring becomes a flat band for each thing, facing away from the
            // centre. With the centre at x = 10, a thing at x = 30 and a radius of 15, the band
            // lies at x = 25.
            if (wave.hops) continue;
            const Vec3 way = glm::normalize(GetX0Z(thing->Owner().Position() - wave.from));
            finish->waveReach = 0;
            finish->sweepNormal = way;
            finish->sweepPlace = place + glm::dot(way, wave.from);
        }
    };
    // Goes on past the last thing by the reach, so that its glow can run out too.
    const float way = far + reach;
    // Sets the first state at once, before the tween's first step.
    shine(start);
    tweens.Value(start, way, static_cast<double>((way - start) / speed), shine)
        .With(Ease::Linear)
        .Then([all] {
            // Resets everything except the muting, which is kept as it is now.
            for (const auto& [thing, finish] : all)
                if (thing) *finish = {.muted = finish->muted};
        })
        .On(lasting)
        .ForShow();
}
