/*
 * Switches between two views in the settings as the login state changes, and passes clicks on to
 * log in or out. The views follow StateChanged and not the clicks, so a failed login leaves them
 * as they are.
 */
#include "settings/cloud/CloudSaveUIElement.h"

#include "analytics/events/WindowEvents.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "saves/cloud/CloudBootstrapPart.h"
#include "settings/LinkButtons.h"

static const ContentKind<CloudSaveUIElement> cloudSaveUIElementKind;

void CloudSaveUIElement::Wake() {
    if (!_needs->cloudBootstrapPart.IsOffered()) return Owner().SetActive(false);
    _lifetime.Add(_needs->cloudBootstrapPart.StateChanged.Subscribe([this](bool auth) { UpdateState(auth); }));
    _lifetime.Add(_logOutButton->Clicked.Subscribe([this] { _needs->cloudBootstrapPart.LogOut(); }));
    for (const Ref<Button>& button : _logInButtons) _lifetime.Add(button->Clicked.Subscribe([this] { LogIn(); }));
    // The subscription tells only of later changes, so the present state is set here.
    UpdateState(_needs->cloudBootstrapPart.IsLoggedIn());
}

void CloudSaveUIElement::UpdateState(bool auth) {
    _authView->SetActive(auth);
    _noAuthView->SetActive(!auth);
}

void CloudSaveUIElement::LogIn() {
    // Subscribed before the login starts, to catch an answer that comes at once. Only a failure is
    // told, and only while this element is still active.
    _answered = _needs->cloudBootstrapPart.StateChanged.SubscribeOnce([this](bool isLoggedIn) {
        if (!isLoggedIn && IsActive()) SayOver(*Owner().Find<Rect>(), _needs->texts.Get("CloudNotReached"));
    });
    _needs->cloudBootstrapPart.LogIn("settings");
    _needs->windowEvents.OnCloudInteraction("click", "settings", "platform");
}
