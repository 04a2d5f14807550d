#pragma once
#include <vector>

#include "ui/base/Window.h"

class Application;
class Button;
class GameConfig;
class Texts;

// Asks for a rating or review in the store. The stars in the window only look nice.
class RateUsPopup : public Window {
public:
    using Super = Window;
    std::vector<Ref<Button>> _starButtons; // from left to right, an image in each
    Ref<Button> _submitButton;

    void CloseByButton() override;
    WindowType _windowType() const override { return {"RateUsPopup"}; }

private:
    void OnOpened() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
    void SwitchStars(std::size_t last);
    void OpenPage();

    friend Container;
    struct Needs {
        const GameConfig& gameConfig;
        const Application& application;
        Texts& texts;
    };
    Given<Needs> _needs;
    bool _isUsable = false; // it has come
};
BOOST_DESCRIBE_STRUCT(RateUsPopup, (), (_starButtons, _submitButton))
