#pragma once
#include <cstddef>
#include <cstdint>
#include <vector>

class Animator;
class Clock;
class PhaseList;

// Calls each animator at its next moment only: in most steps most have nothing to do. Those that are due at the same
// time have their turns in order of activation.
class Animators {
public:
    explicit Animators(const Clock& clock) : _clock(clock) {}
    void Construct(PhaseList& phases);
    static constexpr auto Inject = &Animators::Construct;

    // From the next step on.
    void Add(Animator& animator);
    void Remove(Animator& animator);
    void CallAt(const Animator& animator, double gameTime); // in place of what was asked for before

private:
    struct Turn {
        Animator* animator; // none: it left
        std::int64_t added; // step
    };
    void Step();
    std::size_t NextDue(std::size_t from, double now) const;

    const Clock& _clock;
    std::vector<Turn> _turns;
    std::vector<double> _due; // game time of each turn; by themselves, as each step looks through all of them
    bool _hasGaps = false;
};
