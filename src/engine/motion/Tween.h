#pragma once
#include "engine/motion/TweenRun.h"

// A movement that runs by itself, made by Tweens. Say how it runs in the same step:
//
//     tweens.Move(coin, bank, 0.4).With(Ease::InBack).After(0.1).Then([this] { Land(); }).On(*this);
//
// `co_await tween` goes on inside the call that completes it; if the tween is killed, the waiting task ends too.
class Tween {
public:
    Tween() = default; // one that is over
    explicit Tween(std::shared_ptr<TweenRun> run) : _run(std::move(run)) {}

    Tween With(Ease ease) const { return Set(&TweenRun::ease, std::move(ease)); } // OutQuad when nobody says
    Tween After(double delay) const { return Set(&TweenRun::delay, delay); }      // seconds
    Tween Repeat(int rounds) const { return Set(&TweenRun::rounds, rounds); }
    Tween Forever() const { return Repeat(0); }
    Tween BackAndForth() const { return Set(&TweenRun::isBackAndForth, true); } // each second round runs backwards
    Tween Unscaled() const { return Set(&TweenRun::isUnscaled, true); }         // also while the time scale is 0

    // It is there only to be seen: on its way it costs nothing while nobody looks, and no rule may depend on where it
    // is.
    Tween ForShow() const { return Set(&TweenRun::isForShow, true); }

    // Aimed at an object or component: it dies with that, and Tweens::Kill finds it by that. A tween that moves an
    // object is aimed at it from the beginning.
    Tween On(Referable& target) const {
        if (_run) _run->targets.emplace_back(target);
        return *this;
    }
    // Dies without completing when this ends. A component's `WhileActive()`: when it is disabled.
    Tween While(CancelToken token) const { return Set(&TweenRun::token, std::move(token)); }

    Tween OnStart(std::function<void()> call) const { return Set(&TweenRun::onStart, std::move(call)); }
    Tween OnUpdate(std::function<void()> call) const { return Set(&TweenRun::onUpdate, std::move(call)); }
    Tween Then(std::function<void()> call) const { return Set(&TweenRun::onEnd, std::move(call)); } // not when killed

    void Kill() const { // it stays where it is; a jump or swing is back at its beginning
        if (_run) _run->Kill();
    }
    void Complete() const { // jumps to the end
        if (_run) _run->Complete();
    }
    bool IsPlaying() const { return _run && !_run->IsOver() && !_run->IsForsaken(); }
    double Length() const { return _run ? _run->Total() : 0; } // seconds, with delay and all rounds

    StartedTask AsTask() const { return _run ? _run->AsTask() : StartedTask(); }
    auto AwaitIn(TaskRun& waiting) const { return AsTask().AwaitIn(waiting); }

protected:
    friend class Sequence;
    template <class T>
    Tween Set(T TweenRun::*setting, std::type_identity_t<T> value) const {
        if (_run) (*_run).*setting = std::move(value);
        return *this;
    }
    std::shared_ptr<TweenRun> _run;
};

template <class T>
class ValueTween : public Tween {
public:
    explicit ValueTween(std::shared_ptr<ValueRun<T>> run) : Tween(std::move(run)) {}

    // Jumps there at once, and starts from there.
    ValueTween From(T value) const {
        auto& run = static_cast<ValueRun<T>&>(*_run);
        run.write(value);
        run.from = std::move(value);
        return *this;
    }
};
