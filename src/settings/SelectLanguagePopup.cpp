#include "settings/SelectLanguagePopup.h"

#include <algorithm>

#include "core/scenes/MSceneLoader.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "settings/LanguageButton.h"
#include "settings/Languages.h"
#include "start/greetings/GameStartEventController.h"

static const ContentKind<SelectLanguagePopup> selectLanguagePopupKind;

void SelectLanguagePopup::OnOpened() {
    Window::OnOpened();
    _originalLangCode = _needs->texts.Language().Get();
    const std::vector<std::string> available = AvailableLanguages(_needs->mRemoteConfig);
    for (const Ref<LanguageButton>& button : _buttons) {
        button->Owner().SetActive(std::ranges::count(available, button->LanguageCode()) > 0);
        button->SetActive(_originalLangCode);
        _openedDisposable.Add(button->Clicked.Subscribe([this](const std::string& code) { ChangeLanguage(code); }));
    }
}

void SelectLanguagePopup::ChangeLanguage(const std::string& langCode) {
    _needs->texts.SetLanguage(langCode);
    for (const Ref<LanguageButton>& button : _buttons) button->SetActive(langCode);
}

void SelectLanguagePopup::OnClosed() {
    Window::OnClosed();
    const std::string& chosen = _needs->texts.Language().Get();
    if (chosen == _originalLangCode) return;
    _needs->prefsManager.SetString(PrefKeys::SelectedLanguage, chosen);
    _needs->gameStartEventController.LockShow();
    _needs->mSceneLoader.ReloadActivePark();
}
