#pragma once
#include "ui/base/Window.h"

class Application;
class Button;
class GameConfig;
class Label;
class MAudio;
class MBackMusic;
class MRemoteConfig;
class MUI;
class MVibration;
class Object;
class PrefsManager;
class Texts;
class ToggleUIElement;
class WindowEvents;

// The settings: what the player can choose about the game itself, and the ways to its makers.
class SettingsPopup : public Window {
public:
    using Super = Window;
    Ref<ToggleUIElement> _vibro, _sound, _music;
    Ref<Button> _rateUsButton, _redeemCode, _supportButton, _openLanguagePopup;
    Ref<Object> _selectLanguageElement; // the row of that button
    Ref<Label> _userAndVersion, _languageText;

    void Wake() override;
    void Enable() override;

    WindowType _windowType() const override { return {"Settings"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"SettingsScreen", 35}}; }

private:
    void OnOpened() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
    void ChangeVibro(bool on);
    void ChangeSound(bool on);

    friend Container;
    struct Needs {
        MAudio& mAudio;
        MVibration& mVibration;
        MBackMusic& mBackMusic;
        const MRemoteConfig& mRemoteConfig;
        MUI& mUI;
        const PrefsManager& prefsManager;
        const GameConfig& gameConfig;
        Texts& texts;
        WindowEvents& windowEvents;
        Application& application;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(SettingsPopup, (),
                      (_vibro, _sound, _music, _rateUsButton, _redeemCode, _supportButton, _openLanguagePopup,
                       _selectLanguageElement, _userAndVersion, _languageText))
