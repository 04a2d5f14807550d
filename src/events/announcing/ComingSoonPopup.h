#pragma once
#include "engine/content/Names.h"
#include "ui/base/Window.h"

class IEventTimer;
class Label;

// How long it takes until a live event begins. Each event has a window of its own that builds on this.
class ComingSoonPopup : public Window {
public:
    Ref<Label> _timerLabel;
    Ref<Label> _words;
    Ref<Label> _answer; // of the button: begun meanwhile, it leads on; may be left out, as what follows
    Term _inAMoment;    // the words for who comes for the first time after it began: the player's own begins at once
    Term _begun;        // and once it takes place

    void Initialize(const IEventTimer& timer) { _timer = &timer; } // before it opens

protected:
    void OnOpened() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

private:
    void Tell(bool hasBegun) const;

    const IEventTimer* _timer = nullptr;
    Term _soon;
};
BOOST_DESCRIBE_STRUCT(ComingSoonPopup, (), (_timerLabel, _words, _answer, _inAMoment, _begun))
