#pragma once
#include <vector>

#include "engine/content/Templates.h"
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
    TemplateOf<LanguageButton> _button;
    Ref<Object> _list; // of the buttons, one for each language

    WindowType _windowType() const override { return {"SelectLanguage"}; }

private:
    void OnOpened() override;
    void OnClosed() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
    void MakeButtons();
    void ChangeLanguage(const std::string& langCode);

    friend Container;
    struct Needs {
        const MRemoteConfig& mRemoteConfig;
        MSceneLoader& mSceneLoader;
        GameStartEventController& gameStartEventController;
        PrefsManager& prefsManager;
        Templates& templates;
        Texts& texts;
    };
    Given<Needs> _needs;
    std::vector<LanguageButton*> _buttons;
    std::string _originalLangCode;
};
BOOST_DESCRIBE_STRUCT(SelectLanguagePopup, (), (_button, _list))
