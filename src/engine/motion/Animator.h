#pragma once
#include <boost/describe.hpp>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/motion/AnimatorController.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Component.h"

class Animations;
class Animators;
class Clock;
class ContentCheck;

// Plays animations: a state machine, whose states a controller lists. Its time, its moments and what follows what are
// there without a window too; the pose is made up only for who asks.
//
// Each state has a trigger of its name: set, it waits for the next step, and can be taken back until then. A state that
// loops just goes on when it is triggered again.
class Animator : public Component {
public:
    std::string _controller; // "Guest"

    // Of each moment that the clip names, as its time comes. Without anybody who listens they cost nothing.
    Subscription OnMoment(Signal<std::string>::Handler handler);

    void CheckSettings(const ContentCheck& check) const;
    void CheckState(const ContentCheck& check, const std::string& state, const std::string& path) const;

    void Construct();
    static constexpr auto Inject = &Animator::Construct;
    void Enable() override;
    void Disable() override;

    void SetTrigger(std::string_view state);
    void ResetTriggers() { _triggered.clear(); }
    bool IsTriggered(std::string_view state) const; // and not yet there

    // Numbers, whole ones and yes or no alike.
    void Set(std::string_view parameter, float value);
    float Get(std::string_view parameter) const;

    void Play(std::string_view state, float from = 0); // at once, from that part of its length
    const std::string& State() const;

    // Keeps the values and the state, as far as the other controller has them.
    void SetController(const std::string& name);
    const AnimatorController& Controller() const { return *_plays; }

    bool IsMoving() const;                         // else its pose stays as it is
    void ShowPose(std::span<PartPose> pose) const; // one for each of the controller's parts

private:
    friend Animators;
    void MoveOn();
    void AskForTurn() const; // at its next moment; in the next step when something is triggered
    int StateNamed(std::string_view state) const;
    int ParameterNamed(std::string_view parameter) const;
    void Enter(int state);
    int Following() const; // the state that comes by itself; -1: none
    void TellMoments(double until);
    double Played() const; // seconds of the clip so far, with all its rounds
    float Rate() const;
    void FindNextMoment();
    float PlaceInClip(const Clip& clip, double played) const;
    void MixIn(const Clip& first, float part, std::span<PartPose> pose) const; // at that part of its length

    friend Container;
    struct Needs {
        const Clock& clock;
        Animations& animations;
        Animators& animators;
    };
    Given<Needs> _needs;
    const AnimatorController* _plays = nullptr;
    std::vector<float> _values;
    std::vector<int> _triggered;

    int _state = 0, _stateBefore = 0;
    std::shared_ptr<const Clip> _clip, _lastClip;
    float _lastPlace = 0;                 // where the one before was left
    double _entered = 0;                  // game time
    double _playedBefore = 0, _since = 0; // how far it was at that game time
    double _toldUntil = 0;                // of its moments
    double _nextMoment = 0;               // game time
    std::size_t _index = 0;               // among the animators
    Signal<std::string> _moment;
};
BOOST_DESCRIBE_STRUCT(Animator, (), (_controller))
