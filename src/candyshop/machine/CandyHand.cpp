/*
 * Hangs the claw's head from its arm and turns the suction particles on and off.
 */
#include "candyshop/machine/CandyHand.h"

#include "engine/scene/Object.h"
#include "engine/world/particles/ParticleSystem.h"

// An arm scaled to 0.5 with a full length of 3.5 puts the head at -1.75.
void CandyHand::UpdateHead() const { head->SetLocalPosition({0, -fullLength * arm->LocalScale().y, 0}); }

void CandyHand::SetParticlesState(bool work) const {
    if (work) return suckParts->Play();
    suckParts->Stop();
    suckParts->Clear();
}
