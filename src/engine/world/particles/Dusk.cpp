#include "engine/world/particles/Dusk.h"

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"

static const PictureKind<Dusk> duskKind;

void Dusk::Enable() { _since = _needs->clock.GameTime(); }

float Dusk::Strength() const {
    const auto age = static_cast<float>(_needs->clock.GameTime() - _since);
    const float lifting = age - _falls - _stays;
    return glm::smoothstep(0.f, _falls, age) * (1 - glm::smoothstep(0.f, _lifts, lifting));
}
