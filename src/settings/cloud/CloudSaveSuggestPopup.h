#pragma once
#include "ui/base/Window.h"

class Button;
class MUI;
class WindowEvents;

// Asks whoever isn't logged in whether the game shall be kept in the cloud.
class CloudSaveSuggestPopup : public Window {
public:
    using Super = Window;
    Ref<Button> _confirmButton;

    Signal<> Finished; // the player has left it, and the login that it leads to

    void CloseByButton() override;
    WindowType _windowType() const override { return {"CloudSaveSuggestPopup"}; }

private:
    void OnOpened() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
    void OpenCloudPopup();

    friend Container;
    struct Needs {
        WindowEvents& windowEvents;
        MUI& mUI;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(CloudSaveSuggestPopup, (), (_confirmButton))
