/*
 * Stretches an object's height, flattens it and brings it back, and starts the particle systems
 * below it that don't play on their own. Calls for a building type outside its list do nothing.
 */
#include "park/buildings/Landmark.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Object.h"
#include "engine/world/particles/ParticleSystem.h"

static const ContentKind<Landmark> landmarkKind;

void Landmark::RejoiceWith(StationType building) {
    if (std::ranges::find(_buildings, building) != _buildings.end()) Rejoice();
}

void Landmark::Rejoice() {
    // The jump takes the present height as the one to return to. Starting again halfway would make
    // a stretched height the new normal one.
    if (_jump.IsPlaying()) return;
    for (ParticleSystem* effect : Owner().FindAllBelow<ParticleSystem>())
        if (!effect->_playAtOnce) effect->Play();
    Tweens& tweens = _needs->tweens;
    const float height = Owner().LocalScale().y;
    _jump = tweens
                .InOrder() // as its building does
                .Append(tweens.Scale(Owner(), Axis::Y, height * 1.16f, 0.08))
                .Append(tweens.Scale(Owner(), Axis::Y, height * 0.945f, 0.11).With(Ease::InSine))
                .Append(tweens.Scale(Owner(), Axis::Y, height, 0.085).With(Ease::OutSine))
                .On(*this)
                .ForShow();
}
