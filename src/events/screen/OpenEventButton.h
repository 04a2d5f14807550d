#pragma once
#include <map>
#include <memory>

#include "engine/content/Templates.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Object.h"
#include "events/periods/EventPeriod.h"

class Clock;
class IEventTimer;
class Label;
class LockableButton;
class MPool;
class UIArrow;

// The button of a live event on the main screen. It is there while the event comes soon or takes place, says for how
// long, and that the player has done all of it.
class OpenEventButton : public Component {
public:
    std::map<ChallengeEventState, Ref<Object>> _views; // what it looks like then
    Ref<Object> _completedView;
    Ref<Label> _time;
    Ref<Object> _arrowParent;
    TemplateOf<UIArrow> _arrowTemplate;

    Signal<>& Clicked() const;
    LockableButton& Lockable() const;
    const Reactive<ChallengeEventState>& CurrentState() const { return _currentState; } // the one that it shows

    void Follow(const IEventTimer& timer); // from now on; who wakes the event calls it once
    void SwitchToCompleted() const;        // until the event's next state
    void SetMarker(bool isShown) const;    // something can be done there
    void ShowArrow();
    void HideArrow();

private:
    void UpdateView(const IEventTimer& timer, ChallengeEventState state);
    void DisableAll() const;

    friend Container;
    struct Needs {
        const Clock& clock;
        MPool& mPool;
    };
    Given<Needs> _needs;
    Reactive<ChallengeEventState> _currentState;
    Subscriptions _lifetime, _stateDisposable;
    UIArrow* _arrow = nullptr;
    std::shared_ptr<void> _inFront; // of the events that share its place, while the arrow points at it
};
BOOST_DESCRIBE_STRUCT(OpenEventButton, (), (_views, _completedView, _time, _arrowParent, _arrowTemplate))
