#include "engine/motion/Tweens.h"

#include <cmath>
#include <numbers>

#include "engine/content/Services.h"
#include "engine/frame/Clock.h"

static const ServiceKind<Tweens> tweensKind;

Tweens::Tweens(const Clock& clock) : _clock(clock), _gameTime(clock.GameTime()), _unscaledTime(clock.UnscaledTime()) {}

void Tweens::Construct(PhaseList& phases) {
    phases.Add(Phase::Motion, [this] { Step(); });
}

void Tweens::Play(std::shared_ptr<TweenRun> run) {
    run->firstStep = _clock.Steps();
    _playing.push_back(std::move(run));
}

void Tweens::Step() {
    const double scaled = _clock.GameTime() - std::exchange(_gameTime, _clock.GameTime());
    const double unscaled = _clock.UnscaledTime() - std::exchange(_unscaledTime, _clock.UnscaledTime());
    const std::size_t count = _playing.size();
    bool isOneOver = false;
    for (std::size_t i = 0; i < count; ++i) {
        TweenRun& run = *_playing[i]; // what it calls may add others, but takes none away
        if (run.IsOver() || run.isInSequence) {
            isOneOver = true;
            continue;
        }
        if (run.firstStep == _clock.Steps()) continue;
        try {
            run.MoveOn(run.isUnscaled ? unscaled : scaled);
        } catch (const std::exception& failure) {
            run.Kill();
            LogFailure("a tween", failure);
        }
        isOneOver |= run.IsOver();
    }
    if (isOneOver) std::erase_if(_playing, [](const auto& run) { return run->IsOver() || run->isInSequence; });
}

void Tweens::Show() {
    for (const auto& run : _playing) run->ShowNow();
}

Tween Tweens::Wait(double seconds) {
    return Tween(Add(std::make_shared<AddingRun>([](double, double) {}), seconds)).ForShow(); // nothing on its way
}

Sequence Tweens::InOrder() {
    const Sequence sequence;
    Play(sequence.Running());
    return sequence;
}

void Tweens::Kill(const Referable& target) {
    const auto isAimed = [&](const TweenRun& run) { return run.IsAimedAt(target); };
    for (std::size_t i = 0; i < _playing.size(); ++i) { // who hears of it may add others
        const std::shared_ptr<TweenRun> run = _playing[i];
        run->KillParts(isAimed);
        if (isAimed(*run)) run->Kill();
    }
}

void Tweens::Complete(const Referable& target) {
    const std::size_t count = _playing.size();
    for (std::size_t i = 0; i < count; ++i)
        if (const std::shared_ptr<TweenRun> run = _playing[i]; !run->isInSequence && run->IsAimedAt(target))
            run->Complete();
}

template <class T>
ValueTween<T> Tweens::Pose(Object& object, T (Object::*read)() const, void (Object::*write)(T), T to, double seconds) {
    const auto tween = To([&object, read] { return (object.*read)(); },
                          [&object, write](T pose) { (object.*write)(pose); }, to, seconds);
    tween.On(object);
    return tween;
}

ValueTween<float> Tweens::PoseAxis(Object& object, Vec3 (Object::*read)() const, void (Object::*write)(Vec3), Axis axis,
                                   float to, double seconds) {
    const auto i = static_cast<int>(axis);
    const auto writeOne = [&object, read, write, i](float place) {
        Vec3 pose = (object.*read)();
        pose[i] = place;
        (object.*write)(pose);
    };
    const auto tween = To([&object, read, i] { return (object.*read)()[i]; }, writeOne, to, seconds);
    tween.On(object);
    return tween;
}

ValueTween<Vec3> Tweens::Move(Object& object, Vec3 to, double seconds) {
    return Pose(object, &Object::LocalPosition, &Object::SetLocalPosition, to, seconds);
}
ValueTween<float> Tweens::Move(Object& object, Axis axis, float to, double seconds) {
    return PoseAxis(object, &Object::LocalPosition, &Object::SetLocalPosition, axis, to, seconds);
}
ValueTween<Vec3> Tweens::MoveInWorld(Object& object, Vec3 to, double seconds) {
    return Pose(object, &Object::Position, &Object::SetPosition, to, seconds);
}
ValueTween<Quat> Tweens::Turn(Object& object, Quat to, double seconds) {
    return Pose(object, &Object::LocalRotation, &Object::SetLocalRotation, to, seconds);
}
ValueTween<Quat> Tweens::TurnInWorld(Object& object, Quat to, double seconds) {
    return Pose(object, &Object::Rotation, &Object::SetRotation, to, seconds);
}
ValueTween<Vec3> Tweens::Scale(Object& object, Vec3 to, double seconds) {
    return Pose(object, &Object::LocalScale, &Object::SetLocalScale, to, seconds);
}
ValueTween<float> Tweens::Scale(Object& object, Axis axis, float to, double seconds) {
    return PoseAxis(object, &Object::LocalScale, &Object::SetLocalScale, axis, to, seconds);
}

Tween Tweens::Adding(Object& object, std::function<void(double from, double to)> add, double seconds) {
    return Tween(Add(std::make_shared<AddingRun>(std::move(add)), seconds)).On(object);
}

Tween Tweens::MoveBy(Object& object, Vec3 by, double seconds) {
    const auto add = [&object, by](double from, double to) {
        object.SetLocalPosition(object.LocalPosition() + by * static_cast<float>(to - from));
    };
    return Adding(object, add, seconds);
}

Tween Tweens::TurnBy(Object& object, Vec3 degrees, double seconds, Turning turning) {
    const auto add = [&object, degrees, turning](double from, double to) {
        const Quat last = Turned(degrees * static_cast<float>(from)), next = Turned(degrees * static_cast<float>(to));
        if (turning == Turning::AboutOwnAxes)
            object.SetLocalRotation(glm::normalize(object.LocalRotation() * glm::conjugate(last) * next));
        else
            object.SetRotation(glm::normalize(next * glm::conjugate(last) * object.Rotation()));
    };
    return Adding(object, add, seconds);
}

Tween Tweens::PunchScale(Object& object, Vec3 by, double seconds, int vibrato, float elasticity) {
    return Punch([&object] { return object.LocalScale(); }, [&object](Vec3 scale) { object.SetLocalScale(scale); }, by,
                 seconds, vibrato, elasticity)
        .On(object);
}

Tween Tweens::DampedScale(Object& object, double seconds, float amplitude, float damping, float stretch) {
    constexpr float Start = 0.64f; // seconds of damping before it begins
    const auto swing = [=, &object](float time) {
        const float angle = std::numbers::pi_v<float> / 2 * (stretch * time - 1);
        object.SetLocalScale(Vec3(1 + amplitude * std::exp(-(time + Start) * damping) * std::cos(angle)));
    };
    return Value(0, static_cast<float>(seconds), seconds, swing).On(object);
}
