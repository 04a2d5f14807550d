/*
 * Keeps a list of turns and, under the same index, the game time at which each is due; Step runs
 * in the LateUpdates phase and calls those whose time has come. Places shift only at the end of
 * Step, where gaps close and each _index is set anew.
 */
#include "engine/motion/Animators.h"

#include <limits>
#include <utility>

#include "engine/frame/Clock.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Object.h"

void Animators::Construct(PhaseList& phases) {
    phases.Add(Phase::LateUpdates, [this] { Step(); });
}

void Animators::Add(Animator& animator) {
    animator._index = _turns.size();
    _turns.push_back({&animator, _clock.Steps()});
    _due.push_back(0);
}

void Animators::Remove(Animator& animator) {
    _turns[animator._index] = {nullptr, 0};
    // Infinity is never due, so Step passes over the empty place, which stays until its loop is
    // over.
    _due[animator._index] = std::numeric_limits<double>::infinity();
    _hasGaps = true;
}

void Animators::CallAt(const Animator& animator, double gameTime) { _due[animator._index] = gameTime; }

// Or the number of turns. Looks at several at once, as hardly any is due.
std::size_t Animators::NextDue(std::size_t from, double now) const {
    // With 20 turns and none due, two groups of eight are looked at whole and the last four one by
    // one.
    static constexpr std::size_t AtOnce = 8;
    for (; from + AtOnce <= _due.size(); from += AtOnce) {
        bool isAnyDue = false;
        for (std::size_t i = 0; i < AtOnce; ++i) isAnyDue |= _due[from + i] <= now;
        if (isAnyDue) break;
    }
    while (from < _due.size() && _due[from] > now) ++from;
    return from;
}

void Animators::Step() {
    const double now = _clock.GameTime();
    const std::int64_t step = _clock.Steps();
    for (std::size_t i = 0; (i = NextDue(i, now)) < _turns.size(); ++i) { // who hears of a moment may add others
        // Its due time stays as it is, so it comes up again in the next step.
        if (_turns[i].added == step) continue;
        Animator& animator = *_turns[i].animator;
        try {
            animator.MoveOn();
        } catch (const std::exception& failure) {
            LogFailure(animator.Owner().name, failure);
        }
    }
    if (!std::exchange(_hasGaps, false)) return;
    std::size_t kept = 0;
    for (std::size_t i = 0; i < _turns.size(); ++i) {
        if (!_turns[i].animator) continue;
        _turns[i].animator->_index = kept;
        _turns[kept] = _turns[i];
        _due[kept++] = _due[i];
    }
    _turns.resize(kept);
    _due.resize(kept);
}
