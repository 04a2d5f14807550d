#include "start/loading/LoginChoice.h"

#include "analytics/MAnalytics.h"
#include "config/MRemoteConfig.h"
#include "engine/content/Services.h"
#include "engine/widgets/Button.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/cloud/CloudBootstrapPart.h"
#include "start/loading/LoadingScreen.h"

static const ServiceKind<LoginChoice> loginChoiceKind;

static constexpr const char* Source = "loading_popup";

#ifdef __APPLE__
static constexpr bool IsIos = true;
#else
static constexpr bool IsIos = false; // everything else counts as an Android device, a desktop too
#endif

void LoginChoice::Construct(LoadingScreen& screen, const MRemoteConfig& remotes, MAnalytics& mAnalytics,
                            PrefsManager& prefs, CloudBootstrapPart& cloudBootstrapPart) {
    _screen = &screen;
    _remotes = &remotes;
    _mAnalytics = &mAnalytics;
    _prefs = &prefs;
    _cloudBootstrapPart = &cloudBootstrapPart;
}

Task<> LoginChoice::Make() {
    if (!_remotes->GetBooleanValue("use_cloud")) {
        if (_prefs->GetInt(PrefKeys::IsAuthorized) == 0) PlayAsGuest();
        co_return;
    }
    if (_prefs->HasKey(PrefKeys::IsAuthorized)) co_return;
    ShowButtons();
    co_await Until{[this] { return _prefs->HasKey(PrefKeys::IsAuthorized); }};
}

void LoginChoice::ShowButtons() {
    _mAnalytics->OnCloudInteraction("show", Source, "null");
    _screen->_progressBar->SetActive(false);
    _screen->_logButtonOptions->SetActive(true);
    _screen->_iosButton->Owner().SetActive(IsIos);
    _screen->_androidButton->Owner().SetActive(!IsIos);
    _buttons.Add(_screen->_guestButton->Clicked.Subscribe([this] { PlayAsGuest(); }));
    for (const auto& button : {_screen->_iosButton, _screen->_androidButton})
        _buttons.Add(button->Clicked.Subscribe([this] { Login(); }));
}

void LoginChoice::PlayAsGuest() { Choose(-1, "guest"); }

void LoginChoice::Login() {
    Choose(1, "platform");
    _cloudBootstrapPart->LogIn(Source);
}

void LoginChoice::Choose(int authorized, const char* loginType) {
    _mAnalytics->OnCloudInteraction("click", Source, loginType);
    _prefs->SetInt(PrefKeys::IsAuthorized, authorized);
    _buttons.Clear();
    _screen->_logButtonOptions->SetActive(false);
}
