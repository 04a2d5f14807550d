#include "engine/motion/Tweens.h"

#include <algorithm>

#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Damping.h"

static const ServiceKind<Tweens> tweensKind;

Tweens::Tweens(const Clock& clock) : _stage(std::make_shared<TweenStage>(clock)) {}

void Tweens::Construct(PhaseList& phases) {
    phases.Add(Phase::Motion, [this] { Step(); });
}

void Tweens::Play(std::shared_ptr<TweenRun> run) {
    run->stage = _stage;
    run->firstStep = _stage->clock.Steps();
    run->began = _stage->clock.GameTime();
    _playing.push_back({std::move(run)});
}

void Tweens::Step() {
    static constexpr double LongestRest = 1; // second; by then it may have been killed
    if (std::exchange(_stage->isOneHurried, false))
        for (Playing& playing : _playing) playing.nextTurn = 0;
    const double now = _stage->clock.GameTime();
    const std::size_t count = _playing.size();
    bool isOneOver = false;
    for (std::size_t i = 0; i < count; ++i) { // what they call may add others, but takes none away
        if (now < _playing[i].nextTurn) continue;
        TweenRun& run = *_playing[i].run;
        if (run.firstStep == _stage->clock.Steps()) continue;
        if (now >= run.NextTurn()) MoveOn(run);
        _playing[i].nextTurn = std::min(run.NextTurn(), now + LongestRest);
        isOneOver |= IsDone(run);
    }
    if (isOneOver) std::erase_if(_playing, [](const Playing& playing) { return IsDone(*playing.run); });
}

bool Tweens::IsDone(const TweenRun& run) { return run.IsOver() || run.isInSequence; }

void Tweens::MoveOn(TweenRun& run) {
    if (IsDone(run)) return;
    try {
        run.MoveOn();
    } catch (const std::exception& failure) {
        run.Kill();
        LogFailure("a tween", failure);
    }
}

void Tweens::Show() {
    for (const Playing& playing : _playing) playing.run->ShowNow();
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
        const std::shared_ptr<TweenRun> run = _playing[i].run;
        run->KillParts(isAimed);
        if (isAimed(*run)) run->Kill();
    }
}

void Tweens::Complete(const Referable& target) {
    const std::size_t count = _playing.size();
    for (std::size_t i = 0; i < count; ++i)
        if (const std::shared_ptr<TweenRun> run = _playing[i].run; !run->isInSequence && run->IsAimedAt(target))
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
    for (std::size_t i = 0; i < _playing.size(); ++i) // from the midst of another jump it would not lead back
        if (const std::shared_ptr<TweenRun> run = _playing[i].run;
            !run->isInSequence && run->ease(1) == 0 && run->IsAimedAt(object))
            run->Kill();
    return Punch([&object] { return object.LocalScale(); }, [&object](Vec3 scale) { object.SetLocalScale(scale); }, by,
                 seconds, vibrato, elasticity)
        .On(object);
}

Tween Tweens::DampedScale(Object& object, double seconds, float amplitude, float damping, float stretch) {
    const auto swing = [=, &object](float time) {
        object.SetLocalScale(Vec3(1 + GetDampingValue(amplitude, damping, stretch, time, 0.64f)));
    };
    return Value(0, static_cast<float>(seconds), seconds, swing).On(object);
}
