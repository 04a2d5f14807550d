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

// What the player can choose about the game itself, and the ways to its makers.
class SettingsPopup : public Window {
public:
    using Super = Window;
    Ref<ToggleUIElement> _vibro, _sound, _music;
    Ref<Button> _rateUsButton, _redeemCode, _supportButton, _openLanguagePopup;
    Ref<Object> _selectLanguageElement; // the row of that button
    Ref<Label> _userAndVersion, _languageText;

    void Construct(MAudio& mAudio, MVibration& mVibro, MBackMusic& mMusic, const MRemoteConfig& remotes, MUI& mui,
                   const PrefsManager& prefs, const GameConfig& gameConfig, Texts& texts, MAnalytics& mAnalytics,
                   Application& application);
    static constexpr auto Inject = &SettingsPopup::Construct;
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

    MAudio* _mAudio = nullptr;
    MVibration* _mVibro = nullptr;
    MBackMusic* _mMusic = nullptr;
    const MRemoteConfig* _remotes = nullptr;
    MUI* _mui = nullptr;
    const PrefsManager* _prefs = nullptr;
    const GameConfig* _gameConfig = nullptr;
    Texts* _texts = nullptr;
    MAnalytics* _mAnalytics = nullptr;
    Application* _application = nullptr;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(SettingsPopup, (),
                      (_vibro, _sound, _music, _rateUsButton, _redeemCode, _supportButton, _openLanguagePopup,
                       _selectLanguageElement, _userAndVersion, _languageText))
