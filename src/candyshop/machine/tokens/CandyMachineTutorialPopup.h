#pragma once
#include <vector>

#include "engine/content/Read.h"
#include "ui/base/Window.h"

class Button;
class QueuedEventsController;

// The rules of the claw machine, in a row. It asks whether the player wants to play.
class CandyMachineTutorialPopup : public Window {
public:
    using Super = Window;
    std::vector<Ref<Object>> _steps; // pulse in turn
    Ref<Button> _okButton;
    std::vector<Ref<Button>> _closeButtons;
    Ref<Object> _crossButton;
    Ref<Object> _whereTokensComeFrom; // in place of the button, for who only reads

    Signal<bool> Answered;

    Button& OkButton() const { return *_okButton; }
    void SetCloseButtons(bool active) const; // off: until it was closed, it can only be answered with OK
    void OpenToRead();                       // only, over the window that asks

    WindowType _windowType() const override { return {"CandyMachineTutorialPopup"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"CandyMachineTutorialPopup", 25}}; }
    void Wake() override;

private:
    void SetReadOnly(bool isOn);
    void FadeIn() override;
    void OnClosed() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

    friend Container;
    struct Needs {
        QueuedEventsController& queuedEventsController;
    };
    Given<Needs> _needs;
    bool _isReadOnly = false;
};
BOOST_DESCRIBE_STRUCT(CandyMachineTutorialPopup, (),
                      (_steps, _okButton, _closeButtons, _crossButton, _whereTokensComeFrom))
