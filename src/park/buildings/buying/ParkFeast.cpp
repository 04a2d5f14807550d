#include "park/buildings/buying/FestiveColors.h"

#include "core/pool/PooledParticleSystem.h"
#include "engine/content/ContentKind.h"

static const ContentKind<FestiveColors> festiveColorsKind;

void FestiveColors::Dye(const PooledParticleSystem& effect) const {
    for (ParticleSystem* system : effect._particleSystems) {
        if (system->_look == ParticleLook::Crown) system->_colors = _splash;
        if (system->_look == ParticleLook::Drop) system->_colors = _drops;
        if (system->_look == ParticleLook::Star) system->_colors = _stars;
    }
}
