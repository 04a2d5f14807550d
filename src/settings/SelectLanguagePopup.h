#pragma once
#include <vector>

#include "ui/base/Window.h"

class GameStartEventController;
class LanguageButton;
class MRemoteConfig;
class MSceneLoader;
class PrefsManager;
class Texts;

// The languages to choose from. A choice shows at once; closed with another language than before, the park begins anew
// in it.
class SelectLanguagePopup : public Window {
public:
    using Super = Window;
    std::vector<Ref<LanguageButton>> _buttons;

    WindowType _windowType() const override { return WindowType::SelectLanguage; }

private:
    void OnOpened() override;
    void OnClosed() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
    void ChangeLanguage(const std::string& langCode);

    friend Container;
    struct Needs {
        const MRemoteConfig& mRemoteConfig;
        MSceneLoader& mSceneLoader;
        GameStartEventController& gameStartEventController;
        PrefsManager& prefsManager;
        Texts& texts;
    };
    Given<Needs> _needs;
    std::string _originalLangCode;
};
BOOST_DESCRIBE_STRUCT(SelectLanguagePopup, (), (_buttons))
