/*
 * Takes a visitor off the scene: stops the tweens on its object and on its progress bar, if it has
 * one, and only then returns it to the pool.
 */
#include "candyshop/arriving/EventReceptionVisitorMovementModule.h"

#include "engine/motion/Tweens.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/CharacterProgressBar.h"
#include "park/visitors/MVisitorPool.h"
#include "park/visitors/VisitorInfo.h"

void EventReceptionVisitorMovementModule::HideVisitor(VisitorInfo& visitor) const {
    _needs->tweens.Kill(visitor.Owner());
    if (const auto* bar = visitor.CharacterInfo->ProgressBar) _needs->tweens.Kill(bar->Owner());
    _needs->mVisitorPool.ReturnVisitor(visitor);
}
