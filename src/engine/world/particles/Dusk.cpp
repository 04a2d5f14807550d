/*
 * Works out from game time alone how dark each dusk is now, and from the deepest one how far the
 * world hushes and lamps come on.
 */
#include "engine/world/particles/Dusk.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Scene.h"

static const PictureKind<Dusk> duskKind;

void Dusk::Enable() { _since = _needs->clock.GameTime(); }

float Dusk::Strength() const {
    const auto age = static_cast<float>(_needs->clock.GameTime() - _since);
    // With the default times it is darkest from 0.25 to 0.75 seconds and over at 1.35.
    const float lifting = age - _falls - _stays;
    return glm::smoothstep(0.f, _falls, age) * (1 - glm::smoothstep(0.f, _lifts, lifting));
}

float Dusk::HushOver(const Scene& scene) {
    float deepest = 0;
    for (const Dusk* dusk : scene.All<Dusk>())
        if (dusk->_hushes) deepest = std::max(deepest, dusk->Strength() * dusk->_darkness);
    return deepest;
}

float Dusk::LampsIn(const Scene& scene) {
    static constexpr float First = 0.2f, Last = 0.5f; // so dark is it when they come on
    float deepest = 0;
    for (const Dusk* dusk : scene.All<Dusk>()) deepest = std::max(deepest, dusk->Strength() * dusk->_darkness);
    // A depth of 0.35 has the lamps half on.
    return glm::smoothstep(First, Last, deepest);
}
