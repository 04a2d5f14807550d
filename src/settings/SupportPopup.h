#pragma once
#include "ui/base/Window.h"

class Application;
class Button;
class GameConfig;
class Texts;

// Support: where players write when something is wrong, or give feedback.
class SupportPopup : public Window {
public:
    using Super = Window;
    Ref<Button> _mailButton, _redditButton;

    WindowType _windowType() const override { return {"SupportPopup"}; }

private:
    void OnOpened() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

    friend Container;
    struct Needs {
        const GameConfig& gameConfig;
        const Application& application;
        Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(SupportPopup, (), (_mailButton, _redditButton))
