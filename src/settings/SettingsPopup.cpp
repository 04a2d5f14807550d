#include "settings/SettingsPopup.h"

#include "analytics/events/WindowEvents.h"
#include "config/GameConfig.h"
#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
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
#include "settings/LinkButtons.h"
#include "settings/RedeemCodePopup.h"
#include "settings/SelectLanguagePopup.h"
#include "settings/SupportPopup.h"
#include "ui/base/MUI.h"
#include "ui/elements/ToggleUIElement.h"

static const ContentKind<SettingsPopup> settingsPopupKind;

void SettingsPopup::Wake() {
    _lifetime.Add(_vibro->ValueChanged.Subscribe([this](bool on) { ChangeVibro(on); }));
    _lifetime.Add(_sound->ValueChanged.Subscribe([this](bool on) { ChangeSound(on); }));
    _lifetime.Add(_music->ValueChanged.Subscribe([this](bool on) { _needs->mBackMusic.MusicEnabled.Set(on); }));
    _lifetime.Add(_rateUsButton->Clicked.Subscribe(
        [this] { OpenLinkFrom(*_rateUsButton, _needs->gameConfig.StoreURL, _needs->application, _needs->texts); }));
    _lifetime.Add(_redeemCode->Clicked.Subscribe([this] { _needs->mUI.ShowWindowByFade<RedeemCodePopup>(); }));
    _lifetime.Add(
        _openLanguagePopup->Clicked.Subscribe([this] { _needs->mUI.ShowWindowByFade<SelectLanguagePopup>(); }));
    _lifetime.Add(_supportButton->Clicked.Subscribe([this] { _needs->mUI.ShowWindowByFade<SupportPopup>(); }));
    _lifetime.Add(_needs->texts.Language().Subscribe([this](const std::string&) {
        _languageText->SetText(_needs->texts.LanguageName());
        _userAndVersion->SetText(_needs->texts.Get("PlayerAndVersion", _needs->prefsManager.GetString(PrefKeys::Guid),
                                                   _needs->application.Version,
                                                   _needs->mRemoteConfig.GetIntValue(RemoteKeys::AbTest)));
    }));
    _selectLanguageElement->SetActive(_needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseLocale));
}

void SettingsPopup::Enable() {
    _vibro->SetValue(_needs->mVibration.HapticEnabled());
    _sound->SetValue(_needs->mAudio.SoundEnabled.Get());
    _music->SetValue(_needs->mBackMusic.MusicEnabled.Get());
}

void SettingsPopup::OnOpened() {
    Window::OnOpened();
    _needs->windowEvents.OnCloudInteraction("show", "settings", "null");
}

// Also called as the window opens and shows what holds: that is felt, too.
void SettingsPopup::ChangeVibro(bool on) {
    _needs->mVibration.SetHapticEnabled(on);
    if (on) _needs->mVibration.PlayVibro(VibroEvent::VibrationEnabled, true);
}

void SettingsPopup::ChangeSound(bool on) {
    if (on == _needs->mAudio.SoundEnabled.Get()) return; // the button that opened the window has clicked
    _needs->mAudio.SoundEnabled.Set(on);
    if (on) _needs->mAudio.PlaySound(AudioEvent::ClickUI);
}
