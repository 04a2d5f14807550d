#pragma once
#include "ui/base/Window.h"

class Application;
class Button;
class GameConfig;

// Where to write when something is wrong.
class SupportPopup : public Window {
public:
    using Super = Window;
    Ref<Button> _mailButton, _redditButton;

    WindowType _windowType() const override { return WindowType::SupportPopup; }

private:
    void OnOpened() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

    friend Container;
    struct Needs {
        const GameConfig& gameConfig;
        const Application& application;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(SupportPopup, (), (_mailButton, _redditButton))
