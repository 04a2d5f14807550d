#include "candyshop/machine/StirredSweets.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "candyshop/machine/ClawFingers.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/models/Model.h"
#include "engine/world/particles/ParticleSystem.h"

static const ContentKind<StirredSweets> stirredSweetsKind;

void StirredSweets::Show(double time) {
    const bool wasStirred = std::exchange(_isStirred, _claw->IsStraining());
    if (_isStirred && !wasStirred) _glitter->Play();
    if (!_isStirred && wasStirred) _glitter->Stop();
    Hop(time);
}

// Each stretches from a place below it, so that it jumps as well, and in its own time. Between grabs they lie still.
void StirredSweets::Hop(double time) const {
    static constexpr float Reach = 1.8f, Least = 0.55f; // units from the claw; share of those beyond
    static constexpr float High = 0.13f, Below = 2.2f;  // share of its size; units
    static constexpr double Quickness = 10;             // radians a second: a hop has three
    const float claw = _claw->Owner().Position().x, high = _isStirred ? High : 0;
    for (Model* sweet : Owner().FindAllBelow<Model>()) {
        const Vec3 place = sweet->Owner().Position();
        const float near = std::max(1 - std::abs(place.x - claw) / Reach, Least);
        const auto phase = static_cast<double>(5 * place.x + 7 * place.y);
        const float hop = high * near * std::abs(static_cast<float>(std::sin(time * Quickness + phase)));
        sweet->swell = {1, 1 + hop, 1};
        sweet->swellFrom = place - Vec3(0, Below, 0);
    }
}
