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
    animator._turn = _turns.size();
    _turns.push_back({&animator, 0, _clock.Steps()});
}

void Animators::Remove(Animator& animator) {
    _turns[animator._turn] = {nullptr, std::numeric_limits<double>::infinity(), 0};
    _hasGaps = true;
}

void Animators::CallAt(const Animator& animator, double gameTime) { _turns[animator._turn].due = gameTime; }

void Animators::Step() {
    const double now = _clock.GameTime();
    const std::int64_t step = _clock.Steps();
    for (std::size_t i = 0; i < _turns.size(); ++i) { // who hears of a moment may add others
        if (now < _turns[i].due || _turns[i].added == step) continue;
        Animator& animator = *_turns[i].animator;
        try {
            animator.MoveOn();
        } catch (const std::exception& failure) {
            LogFailure(animator.Owner().name, failure);
        }
    }
    if (!std::exchange(_hasGaps, false)) return;
    std::erase_if(_turns, [](const Turn& turn) { return !turn.animator; });
    for (std::size_t i = 0; i < _turns.size(); ++i) _turns[i].animator->_turn = i;
}
