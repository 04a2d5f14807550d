/*
 * Plays several tweens as the parts of one. Append, Join, Insert and the calls put steps with
 * start times into the one Run that copies of a Sequence share, while Pause only lengthens it. As
 * that run plays, Show passes its place in time on to the steps, counted from the start of each.
 */
#include "engine/motion/Sequence.h"

#include <algorithm>
#include <cmath>
#include <ranges>
#include <stdexcept>

class Sequence::Run final : public TweenRun {
public:
    Run() { ease = Ease::Linear; }

    double last = 0; // where Join puts the next

    void Add(double at, std::shared_ptr<TweenRun> run) {
        const double end = at + run->Total();
        if (!std::isfinite(end)) throw std::invalid_argument("a sequence can't hold what runs for ever");
        run->isInSequence = true;
        seconds = std::max(seconds, end);
        // Steps with the same start stay in the order in which they were added.
        const auto place = std::ranges::upper_bound(_steps, at, {}, &Step::at);
        _steps.insert(place, {at, std::move(run)});
    }

    void KillParts(const std::function<bool(const TweenRun&)>& test) override {
        for (const Step& step : _steps) {
            step.run->KillParts(test);
            if (test(*step.run)) step.run->Kill();
        }
    }

private:
    struct Step {
        double at;
        std::shared_ptr<TweenRun> run;
    };

    void Show(double part) override {
        const double place = part * seconds;
        const bool isForward = place >= std::exchange(_place, place);
        if (isForward) {
            // IsOver is asked before each step, so once the sequence is over, even through a
            // step's own call, the rest stay untouched.
            for (const Step& step : _steps)
                if (!IsOver() && !step.run->IsAtEnd()) step.run->Seek(place - step.at);
        } else {
            // Backwards, the step that starts last is undone first, and one that lies wholly
            // before place is left alone: a step from 1 to 3 is sought at 2.5 but not at 3.5.
            for (const Step& step : std::views::reverse(_steps))
                if (place < step.at + step.run->Total()) step.run->Seek(place - step.at);
        }
    }
    void Rewind() override {
        for (const Step& step : std::views::reverse(_steps)) step.run->Seek(-1);
        // From 0 the next Show counts as forward again.
        _place = 0;
    }

    std::vector<Step> _steps; // in order of time
    double _place = 0;
};

namespace {

class Moment final : public TweenRun {
public:
    explicit Moment(std::function<void()> call) { onEnd = std::move(call); }

private:
    void Show(double) override {}
};

} // namespace

Sequence::Sequence() : Tween(std::make_shared<Run>()) {}

Sequence Sequence::Append(const Tween& tween) const {
    auto& run = static_cast<Run&>(*_run);
    run.last = run.seconds;
    return Join(tween);
}
Sequence Sequence::Join(const Tween& tween) const { return Insert(static_cast<Run&>(*_run).last, tween); }
Sequence Sequence::Insert(double at, const Tween& tween) const {
    if (tween._run) static_cast<Run&>(*_run).Add(at, tween._run);
    return *this;
}
Sequence Sequence::Pause(double seconds) const {
    auto& run = static_cast<Run&>(*_run);
    // Taken before the pause is added: in a sequence of 1 second, Pause(0.2) lets a Join start at
    // 1 and an Append at 1.2.
    run.last = run.seconds;
    run.seconds += seconds;
    return *this;
}
Sequence Sequence::Call(std::function<void()> call) const {
    // `last` stays as it was, so a Join after this starts where it would have without the call.
    return CallAt(static_cast<Run&>(*_run).seconds, std::move(call));
}
Sequence Sequence::CallAt(double at, std::function<void()> call) const {
    static_cast<Run&>(*_run).Add(at, std::make_shared<Moment>(std::move(call)));
    return *this;
}
