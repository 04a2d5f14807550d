#include "engine/motion/TweenRun.h"

#include <algorithm>
#include <limits>

#include "engine/frame/Clock.h"

namespace {
constexpr double RoundingOfTimes = 1e-6; // seconds
}

double TweenRun::Total() const {
    if (seconds <= 0) return delay;
    return rounds > 0 ? delay + seconds * rounds : std::numeric_limits<double>::infinity();
}

double TweenRun::Time() const {
    const Clock& clock = stage->clock;
    const double passed =
        isUnscaled ? static_cast<double>(clock.Steps() - firstStep) / Clock::StepsPerSecond : clock.GameTime() - began;
    return passed + _skipped;
}

bool TweenRun::IsAimedAt(const Referable& target) const {
    return std::ranges::any_of(targets, [&](const Ref<Referable>& t) { return t.Get() == &target; });
}

bool TweenRun::IsForsaken() const {
    return token.IsCancelled() || std::ranges::any_of(targets, [](const Ref<Referable>& t) { return !t; });
}

void TweenRun::Seek(double time) {
    if (IsOver()) return;
    if (IsForsaken()) return Kill();
    const double since = time - delay;
    if (since < -RoundingOfTimes) { // not yet, or back before its beginning
        if (_isUnderWay) Show(ease(0));
        _isUnderWay = _isAtEnd = false;
        _round = 0;
        _quietUntil = delay - RoundingOfTimes;
        return;
    }
    if (!std::exchange(_hasBegun, true)) Begin();
    if (!std::exchange(_isUnderWay, true)) Call(onStart);

    const bool isAtEnd = time >= Total() - RoundingOfTimes;
    const int round = isAtEnd ? std::max(rounds, 1) - 1 : static_cast<int>((since + RoundingOfTimes) / seconds);
    double part = isAtEnd ? 1 : std::clamp(since / seconds - round, 0., 1.);
    if (isBackAndForth && round % 2 == 1) part = 1 - part;
    if (const int last = std::exchange(_round, round); round > last) {
        Show(ease(isBackAndForth && last % 2 == 1 ? 0 : 1));
        if (!isBackAndForth) Rewind();
        if (IsOver()) return;
    }
    Show(ease(part));
    Call(onUpdate);
    _quietUntil = isForShow && !onUpdate ? Total() - RoundingOfTimes : 0;

    const bool wasAtEnd = std::exchange(_isAtEnd, isAtEnd);
    if (!isAtEnd || wasAtEnd || IsOver()) return;
    if (!isInSequence) _outcome = TaskOutcome::Done; // in a sequence it may have to run once more
    try {
        if (onEnd) onEnd();
    } catch (const std::exception& failure) {
        LogFailure("a handler", failure);
    }
    Tell(TaskOutcome::Done);
}

void TweenRun::Complete() {
    if (rounds == 0) rounds = _round + 1;
    Seek(Total());
}

void TweenRun::ShowNow() {
    if (!isForShow || !_isUnderWay || isInSequence || IsForsaken()) return;
    Seek(std::min(Time(), Total() - 2 * RoundingOfTimes)); // to its end it only comes in its turn
}

// It stays where it is. But a jump or a swing that is left half done would never lead back: it does so at once.
void TweenRun::Kill() {
    if (IsOver()) return;
    const bool leadsBack = ease(1) == 0 || (isBackAndForth && rounds % 2 == 0);
    const bool areTargetsThere = std::ranges::all_of(targets, [](const Ref<Referable>& t) { return bool(t); });
    try {
        if (!leadsBack)
            ShowNow();
        else if (_isUnderWay && !_isAtEnd && areTargetsThere && !targets.empty())
            Show(ease(0));
    } catch (const std::exception& failure) {
        LogFailure("a tween", failure);
    }
    _outcome = TaskOutcome::Cancelled;
    KillParts([](const TweenRun&) { return true; });
    Tell(_outcome);
}

void TweenRun::Tell(TaskOutcome outcome) {
    const auto state = _state; // who hears of it may drop this tween
    if (!state || state->outcome != TaskOutcome::Running) return;
    state->outcome = outcome;
    state->ended.Raise(outcome);
}

StartedTask TweenRun::AsTask() {
    if (!_state) {
        _state = std::make_shared<StartedTask::State>();
        _state->outcome = _outcome;
        Hurry();
    }
    return StartedTask(_state);
}
