/*
 * Shows the cleaning effect for a given time and hides it again.
 */
#include "park/selfservice/CleanParticles.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/particles/ParticleSystem.h"

static const ContentKind<CleanParticles> cleanParticlesKind;

void CleanParticles::Enable() { _main->SetActive(false); }

void CleanParticles::Play(float duration) {
    if (IsActive()) StartRoutine("clean", Show(duration));
}

Task<> CleanParticles::Show(float duration) {
    // With a duration of 3, foam and bubbles run 2.5 seconds, stars start at 3 and everything is
    // hidden at 4.
    _foam->_duration = _bubbles->_duration = duration - 0.5f;
    _stars->_startDelay = duration;
    _main->SetActive(true);
    co_await Seconds{static_cast<double>(duration) + 1};
    _main->SetActive(false);
}
