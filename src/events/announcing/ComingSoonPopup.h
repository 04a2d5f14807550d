#pragma once
#include "ui/base/Window.h"

class IEventTimer;
class Label;

// How long it takes until a live event begins. Each event has a window of its own that builds on this.
class ComingSoonPopup : public Window {
public:
    Ref<Label> _timerLabel;

    void Initialize(const IEventTimer& timer) { _timer = &timer; } // before it opens

protected:
    void OnOpened() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

private:
    const IEventTimer* _timer = nullptr;
};
BOOST_DESCRIBE_STRUCT(ComingSoonPopup, (), (_timerLabel))
