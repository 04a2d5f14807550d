#pragma once
#include <memory>
#include <vector>

#include "engine/motion/Sequence.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Object.h"

class Clock;

enum class Axis { X, Y, Z };
enum class Turning { AboutOwnAxes, AboutWorldAxes };

// Moves things over time, for a scene or for what outlives scenes. Tweens are rules too: they run without a window.
// A tween begins to move in the step after the one that made it, and one without length ends there.
class Tweens {
public:
    explicit Tweens(const Clock& clock);
    void Construct(PhaseList& phases);
    static constexpr auto Inject = &Tweens::Construct;
    Tweens(const Tweens&) = delete;

    void Step();
    void Show(); // for a picture: what moves only for that is where it is by now

    // To a place, turn or size among the objects around it, each starting from what it finds when it starts.
    ValueTween<Vec3> Move(Object& object, Vec3 to, double seconds);
    ValueTween<float> Move(Object& object, Axis axis, float to, double seconds);
    ValueTween<Vec3> MoveInWorld(Object& object, Vec3 to, double seconds);
    ValueTween<Quat> Turn(Object& object, Quat to, double seconds); // the short way
    ValueTween<Quat> TurnInWorld(Object& object, Quat to, double seconds);
    ValueTween<Vec3> Scale(Object& object, Vec3 to, double seconds);
    ValueTween<float> Scale(Object& object, Axis axis, float to, double seconds);

    // By so much, on top of whatever else moves it meanwhile.
    Tween MoveBy(Object& object, Vec3 by, double seconds);
    Tween TurnBy(Object& object, Vec3 degrees, double seconds, Turning turning = Turning::AboutOwnAxes);

    // Out and back again: see Ease::Punch.
    Tween PunchScale(Object& object, Vec3 by, double seconds, int vibrato = 10, float elasticity = 1);
    // From its size of 1 it swings by `amplitude`, ever less the larger `damping`, once in 4 / `stretch` seconds.
    Tween DampedScale(Object& object, double seconds, float amplitude, float damping, float stretch);

    // Anything else. Bind it with `On` to whoever the functions use.
    template <class Read, class Write, class T = std::remove_cvref_t<std::invoke_result_t<Read>>>
    ValueTween<T> To(Read read, Write write, std::type_identity_t<T> to, double seconds) {
        auto run = std::make_shared<ValueRun<T>>();
        run->read = std::move(read);
        run->write = std::move(write);
        run->to = std::move(to);
        return ValueTween<T>(Add(std::move(run), seconds));
    }
    template <class T = float>
    Tween Value(std::type_identity_t<T> from, std::type_identity_t<T> to, double seconds,
                std::type_identity_t<std::function<void(const T&)>> write) {
        return To([from] { return from; }, std::move(write), to, seconds);
    }
    template <class Read, class Write, class T = std::remove_cvref_t<std::invoke_result_t<Read>>>
    Tween Punch(Read read, Write write, std::type_identity_t<T> by, double seconds, int vibrato = 10,
                float elasticity = 1) {
        auto run = std::make_shared<ValueRun<T>>();
        run->read = std::move(read);
        run->write = std::move(write);
        run->to = std::move(by);
        run->isByHowMuch = true;
        run->ease = Ease::Punch(seconds, vibrato, elasticity);
        return Tween(Add(std::move(run), seconds));
    }

    Tween Wait(double seconds);
    Sequence InOrder();

    // Everything aimed at this, also within sequences.
    void Kill(const Referable& target);
    void Complete(const Referable& target);

private:
    template <class Run>
    std::shared_ptr<Run> Add(std::shared_ptr<Run> run, double seconds) {
        run->seconds = seconds;
        Play(run);
        return run;
    }
    void Play(std::shared_ptr<TweenRun> run);
    template <class T>
    ValueTween<T> Pose(Object& object, T (Object::*read)() const, void (Object::*write)(T), T to, double seconds);
    ValueTween<float> PoseAxis(Object& object, Vec3 (Object::*read)() const, void (Object::*write)(Vec3), Axis axis,
                               float to, double seconds);
    Tween Adding(Object& object, std::function<void(double from, double to)> add, double seconds);

    struct Playing {
        std::shared_ptr<TweenRun> run;
        double nextTurn = 0; // game time
    };
    static void MoveOn(TweenRun& run);
    static bool IsDone(const TweenRun& run); // here: it is over, or a sequence moves it on

    std::shared_ptr<TweenStage> _stage;
    std::vector<Playing> _playing;
};
