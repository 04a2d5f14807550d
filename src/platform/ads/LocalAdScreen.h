#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class Button;
class Clock;
class Label;
class Object;
class Panel;

// The picture of a local ad. Whoever closes it too early gets nothing for it.
class LocalAdScreen : public Component {
public:
    float _duration = 5; // seconds, also while the game's time stands still
    float _lingers = 0;  // so long it says at its end that the reward is there; then it closes by itself
    Ref<Panel> _progress;
    Ref<Object> _countdown;
    Ref<Label> _secondsLeft; // in it
    Ref<Button> _reward;     // shown once it is earned
    Ref<Button> _closeButton;

    void Enable() override;
    void Update() override;
    bool IsSeen() const { return _isSeen; } // to its end
    bool IsClosed() const { return _isClosed; }

private:
    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    double _began = 0;
    bool _isSeen = false, _isClosed = false;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(LocalAdScreen, (),
                      (_duration, _lingers, _progress, _countdown, _secondsLeft, _reward, _closeButton))
