#pragma once
#include "engine/content/Names.h"
#include "ui/base/Window.h"

class IEventTimer;
class Label;

// How long it takes until a live event begins. Each event has a window of its own that builds on this.
class ComingSoonPopup : public Window {
public:
    Ref<Label> _timerLabel;
    Ref<Label> _words;  // may be left out, as what follows
    Ref<Label> _answer; // of the button: begun meanwhile, it leads on
    Term _inAMoment;    // what they say to who comes for the first time after it began: the player's own begins at once

    void Initialize(const IEventTimer& timer) { _timer = &timer; } // before it opens

protected:
    void OnOpened() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

private:
    const IEventTimer* _timer = nullptr;
    Term _soon;
};
BOOST_DESCRIBE_STRUCT(ComingSoonPopup, (), (_timerLabel, _words, _answer, _inAMoment))
