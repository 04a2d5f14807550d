#pragma once
#include <cmath>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <vector>

#include "engine/frame/Tasks.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Math.h"
#include "engine/scene/Ref.h"

// What tweens share with those that they play.
struct TweenStage {
    const Clock& clock;
    bool isOneHurried = false; // its next turn comes earlier than it said
};

// The course of one tween: where it stands at a moment. Tweens and sequences move it on; the rest of the game holds it
// by a Tween.
class TweenRun {
public:
    virtual ~TweenRun() = default;

    double delay = 0, seconds = 0; // before the first round; of each round
    int rounds = 1;                // 0: for ever
    bool isBackAndForth = false, isUnscaled = false;
    bool isForShow = false; // between its ends it moves only for whoever looks
    Ease ease;
    std::vector<Ref<Referable>> targets; // it ends with any of them
    CancelToken token;                   // and with this
    std::function<void()> onStart, onUpdate, onEnd;

    std::shared_ptr<TweenStage> stage; // none: only a sequence moves it on
    std::int64_t firstStep = 0;        // it stands still in the step in which it was made
    double began = 0;                  // game time then
    bool isInSequence = false;

    double Total() const; // delay and all rounds
    void MoveOn() { Seek(Time()); }
    void Skip(double time) { // seconds
        _skipped += time;
        Hurry();
    }
    // The game time before which nothing happens, unless somebody waits for it and so has to hear when it dies.
    double NextTurn() const { return isUnscaled || _state ? 0 : began - _skipped + _quietUntil; }
    void ShowNow();         // what is for show is where it is by now
    void Seek(double time); // since it was made
    void Complete();
    void Kill();
    virtual void KillParts(const std::function<bool(const TweenRun&)>&) {} // of a sequence, those that the test names
    bool IsOver() const { return _outcome != TaskOutcome::Running; }
    bool IsAtEnd() const { return _isAtEnd; }
    bool IsAimedAt(const Referable& target) const;
    bool IsForsaken() const;
    StartedTask AsTask(); // done once it completed, cancelled once it was killed

protected:
    virtual void Begin() {}             // reads where it starts from
    virtual void Show(double part) = 0; // from 0 to 1, eased
    virtual void Rewind() {}            // before the next round

private:
    double Time() const; // since it was made
    void Hurry() const {
        if (stage) stage->isOneHurried = true;
    }
    void Call(const std::function<void()>& handler) {
        if (handler && !IsOver()) handler();
    }
    void Tell(TaskOutcome outcome); // those who wait for it

    double _skipped = 0;
    double _quietUntil = 0; // since it was made
    int _round = 0;
    bool _hasBegun = false, _isUnderWay = false, _isAtEnd = false;
    TaskOutcome _outcome = TaskOutcome::Running;
    std::shared_ptr<StartedTask::State> _state; // made for the first who waits
};

inline int Between(int from, int to, double part) {
    return static_cast<int>(std::lround(from + (static_cast<double>(to) - from) * part));
}
inline double Between(double from, double to, double part) { return from + (to - from) * part; }
inline Quat Between(Quat from, Quat to, double part) { return glm::slerp(from, to, static_cast<float>(part)); }
template <class T>
T Between(const T& from, const T& to, double part) {
    return from + (to - from) * static_cast<float>(part);
}

// From the value found at the start, or a given one, to another.
template <class T>
class ValueRun final : public TweenRun {
public:
    std::function<T()> read;
    std::function<void(const T&)> write;
    T to{};
    std::optional<T> from;
    bool isByHowMuch = false; // `to` counts from the start

private:
    void Begin() override {
        if (!from) from = read();
        if constexpr (!std::is_same_v<T, Quat>)
            if (isByHowMuch) to = *from + to;
    }
    void Show(double part) override { write(part == 1 ? to : Between(*from, to, part)); } // the end is exact
};

// Adds its share to whatever others do at the same time.
class AddingRun final : public TweenRun {
public:
    explicit AddingRun(std::function<void(double from, double to)> add) : _add(std::move(add)) {} // parts of the way

private:
    void Show(double part) override { _add(std::exchange(_shown, part), part); }
    std::function<void(double from, double to)> _add;
    double _shown = 0;
};
