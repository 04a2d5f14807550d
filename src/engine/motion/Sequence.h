#pragma once
#include <vector>

#include "engine/motion/Tween.h"

// Tweens in an order of their own, which run as one:
//
//     tweens.InOrder().Append(rise).Join(turn).Pause(0.2).Call([this] { Ring(); }).Append(fall).Repeat(3);
//
// An ease given to the sequence bends the time of the whole; without one it runs evenly.
class Sequence : public Tween {
public:
    Sequence();

    Sequence Append(const Tween& tween) const; // after all that is in it
    Sequence Join(const Tween& tween) const;   // together with what was appended last
    Sequence Insert(double at, const Tween& tween) const;
    Sequence Pause(double seconds) const;
    Sequence Call(std::function<void()> call) const;
    Sequence CallAt(double at, std::function<void()> call) const;

    const std::shared_ptr<TweenRun>& Running() const { return _run; }

private:
    class Run;
};
