#include "engine/world/particles/Swell.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"

static const PictureKind<Swell> swellKind;

void Swell::Enable() { _since = _needs->clock.GameTime(); }

float Swell::Left() const {
    return std::clamp(1 - static_cast<float>(_needs->clock.GameTime() - _since) / _lasts, 0.f, 1.f);
}

float Swell::Radius() const { return _reach * Owner().LocalScale().x * (1 - Left() * Left()); }

float Swell::Strength() const { return std::min(2.5f * Left(), 1.f); }
