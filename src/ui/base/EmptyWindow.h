/*
 * A window of type "Empty" whose opening and closing send no event.
 */
#pragma once
#include "ui/base/Window.h"

// Open while nothing else is.
class EmptyWindow : public Window {
public:
    WindowType _windowType() const override { return {"Empty"}; }

private:
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
};
BOOST_DESCRIBE_STRUCT(EmptyWindow, (), ())
