#include "settings/SettingsPopup.h"

#include "analytics/MAnalytics.h"
#include "config/GameConfig.h"
#include "config/MRemoteConfig.h"
#include "core/audio/MAudio.h"
#include "core/audio/MBackMusic.h"
#include "core/audio/MVibration.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/world/Application.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "settings/RedeemCodePopup.h"
#include "settings/SelectLanguagePopup.h"
#include "settings/SupportPopup.h"
#include "ui/base/MUI.h"
#include "ui/elements/ToggleUIElement.h"

static const ContentKind<SettingsPopup> settingsPopupKind;

void SettingsPopup::Construct(MAudio& mAudio, MVibration& mVibro, MBackMusic& mMusic, const MRemoteConfig& remotes,
                              MUI& mui, const PrefsManager& prefs, const GameConfig& gameConfig, Texts& texts,
                              MAnalytics& mAnalytics, Application& application) {
    _mAudio = &mAudio;
    _mVibro = &mVibro;
    _mMusic = &mMusic;
    _remotes = &remotes;
    _mui = &mui;
    _prefs = &prefs;
    _gameConfig = &gameConfig;
    _texts = &texts;
    _mAnalytics = &mAnalytics;
    _application = &application;
}

void SettingsPopup::Wake() {
    _lifetime.Add(_vibro->ValueChanged.Subscribe([this](bool on) { ChangeVibro(on); }));
    _lifetime.Add(_sound->ValueChanged.Subscribe([this](bool on) { ChangeSound(on); }));
    _lifetime.Add(_music->ValueChanged.Subscribe([this](bool on) { _mMusic->MusicEnabled.Set(on); }));
    _lifetime.Add(_rateUsButton->Clicked.Subscribe([this] { _application->LinkOpened.Raise(_gameConfig->StoreURL); }));
    _lifetime.Add(_redeemCode->Clicked.Subscribe([this] { _mui->ShowWindowByFade<RedeemCodePopup>(); }));
    _lifetime.Add(_openLanguagePopup->Clicked.Subscribe([this] { _mui->ShowWindowByFade<SelectLanguagePopup>(); }));
    _lifetime.Add(_supportButton->Clicked.Subscribe([this] { _mui->ShowWindowByFade<SupportPopup>(); }));
    _lifetime.Add(_texts->Language().Subscribe([this](const std::string&) {
        _languageText->SetText(_texts->LanguageName());
        _userAndVersion->SetText(_texts->Get("PlayerAndVersion", _prefs->GetString(PrefKeys::Guid),
                                             _application->Version, _remotes->GetIntValue("ab_test")));
    }));
    _selectLanguageElement->SetActive(_remotes->GetBooleanValue("use_locale"));
}

void SettingsPopup::Enable() {
    _vibro->SetValue(_mVibro->HapticEnabled());
    _sound->SetValue(_mAudio->SoundEnabled.Get());
    _music->SetValue(_mMusic->MusicEnabled.Get());
}

void SettingsPopup::OnOpened() {
    Window::OnOpened();
    _mAnalytics->OnCloudInteraction("show", "settings", "null");
}

void SettingsPopup::ChangeVibro(bool on) {
    _mVibro->SetHapticEnabled(on);
    if (on) _mVibro->PlayVibro(VibroEvent::VibrationEnabled, true);
}

void SettingsPopup::ChangeSound(bool on) {
    _mAudio->SoundEnabled.Set(on);
    if (on) _mAudio->PlaySound(AudioEvent::ClickUI);
}
