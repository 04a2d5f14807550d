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

    void Construct(const GameConfig& gameConfig, const Application& application) {
        _gameConfig = &gameConfig;
        _application = &application;
    }
    static constexpr auto Inject = &SupportPopup::Construct;

    WindowType _windowType() const override { return {"SupportPopup"}; }

private:
    void OnOpened() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

    const GameConfig* _gameConfig = nullptr;
    const Application* _application = nullptr;
};
BOOST_DESCRIBE_STRUCT(SupportPopup, (), (_mailButton, _redditButton))
