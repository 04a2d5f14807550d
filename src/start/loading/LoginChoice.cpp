/*
 * Settles whether the player is a guest or logs in, and keeps the answer under one key of the
 * prefs: -1 for a guest, 1 for a login. Make either returns at once or shows the buttons and waits
 * until that key exists. The buttons' handlers write it through Choose, which is what lets Make go
 * on.
 */
#include "start/loading/LoginChoice.h"

#include "analytics/events/WindowEvents.h"
#include "engine/content/Services.h"
#include "engine/widgets/Button.h"
#include "platform/device/IsIos.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/cloud/CloudBootstrapPart.h"
#include "start/loading/LoadingScreen.h"

static const ServiceKind<LoginChoice> loginChoiceKind;

static constexpr const char* Source = "loading_popup";

Task<> LoginChoice::Make() {
    if (!_needs->cloudBootstrapPart.IsOffered()) {
        // Neither answer is 0, so a player who has already chosen keeps the -1 or 1, even while no
        // cloud is offered.
        if (_needs->prefsManager.GetInt(PrefKeys::IsAuthorized) == 0) PlayAsGuest();
        co_return;
    }
    if (_needs->prefsManager.HasKey(PrefKeys::IsAuthorized)) co_return;
    ShowButtons();
    co_await Until{[this] { return _needs->prefsManager.HasKey(PrefKeys::IsAuthorized); }};
}

void LoginChoice::ShowButtons() {
    _needs->windowEvents.OnCloudInteraction("show", Source, "null");
    _needs->loadingScreen._progressBar->SetActive(false);
    _needs->loadingScreen._logButtonOptions->SetActive(true);
    _needs->loadingScreen._iosButton->Owner().SetActive(IsIos);
    _needs->loadingScreen._androidButton->Owner().SetActive(!IsIos);
    _buttons.Add(_needs->loadingScreen._guestButton->Clicked.Subscribe([this] { PlayAsGuest(); }));
    // Both platform buttons are wired, though only the one for this device is shown.
    for (const auto& button : {_needs->loadingScreen._iosButton, _needs->loadingScreen._androidButton})
        _buttons.Add(button->Clicked.Subscribe([this] { Login(); }));
}

void LoginChoice::PlayAsGuest() { Choose(-1, "guest"); }

void LoginChoice::Login() {
    // The choice is stored before the login starts, so Make waits for the click and not for the
    // login's result.
    Choose(1, "platform");
    _needs->cloudBootstrapPart.LogIn(Source);
}

void LoginChoice::Choose(int authorized, const char* loginType) {
    _needs->windowEvents.OnCloudInteraction("click", Source, loginType);
    _needs->prefsManager.SetInt(PrefKeys::IsAuthorized, authorized);
    // Lets go of all three buttons, so a second click can't choose again.
    _buttons.Clear();
    _needs->loadingScreen._logButtonOptions->SetActive(false);
}
