#pragma once
#include <map>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Object.h"
#include "events/periods/EventPeriod.h"

class Clock;
class IEventTimer;
class Label;
class LockableButton;

// The button of a live event on the main screen. It is there while the event comes soon or takes place, says for how
// long, and that the player has done all of it.
class OpenEventButton : public Component {
public:
    std::map<ChallengeEventState, Ref<Object>> _views; // what it looks like then
    Ref<Object> _completedView;
    Ref<Label> _time;

    Signal<>& Clicked() const;
    LockableButton& Lockable() const;
    const Reactive<ChallengeEventState>& CurrentState() const { return _currentState; } // the one that it shows

    void Follow(const IEventTimer& timer); // from now on; who wakes the event calls it once
    void SwitchToCompleted() const;        // until the event's next state
    void SetMarker(bool isShown) const;    // something can be done there

private:
    void UpdateView(const IEventTimer& timer, ChallengeEventState state);
    void DisableAll() const;

    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    Reactive<ChallengeEventState> _currentState;
    Subscriptions _lifetime, _stateDisposable;
};
BOOST_DESCRIBE_STRUCT(OpenEventButton, (), (_views, _completedView, _time))
