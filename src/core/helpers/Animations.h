/*
 * Looks up a state of an animator by name and gives the length of its first clip.
 */
#pragma once
#include <spdlog/spdlog.h>

#include "engine/motion/Animator.h"

// How long an animator's state takes, in seconds.
inline float GetClipDuration(const Animator& animator, std::string_view clipName) {
    const AnimatorController& plays = animator.Controller();
    const int state = plays.FindState(clipName);
    // An unknown name gives a negative index, then 0 seconds and an error in the log.
    if (state >= 0) return plays.states[static_cast<std::size_t>(state)].clips.front()->length;
    spdlog::error("can't find clip");
    return 0;
}
