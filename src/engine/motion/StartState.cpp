/*
 * Refuses content whose StartState has no Animator beside it, and has that animator check the
 * named state.
 */
#include "engine/motion/StartState.h"

#include "engine/content/ContentKind.h"

static const PictureKind<StartState> startStateKind;

void StartState::CheckSettings(const ContentCheck& check) const {
    const auto* animator = Owner().Find<Animator>();
    if (!animator) throw ContentError("", "needs an Animator beside it");
    animator->CheckState(check, _state, "/_state");
}
