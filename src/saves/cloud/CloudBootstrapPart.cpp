/*
 * Leads a login to the platform and its answers back to the game. The player's choice is saved
 * first, then the platform is asked; its answer comes to OnAuthenticated, which tells the
 * listeners and asks for the copy, and that comes to OnDataLoaded. Sync sends nothing until
 * WritingEnabled is set, which happens here when a load brings no record.
 */
#include "saves/cloud/CloudBootstrapPart.h"

#include <spdlog/spdlog.h>

#include "analytics/events/WindowEvents.h"
#include "config/remote/MRemoteConfig.h"
#include "engine/content/Services.h"
#include "engine/scene/Scenes.h"
#include "platform/cloud/ICloudPlatformImplementation.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

namespace RemoteKeys {
static const RemoteKey<bool> UseCloud{"use_cloud"};
} // namespace RemoteKeys

static const ServiceKind<CloudBootstrapPart> cloudBootstrapPartKind;

static constexpr int LoggedIn = 1, LoggedOut = -1; // as saved; 0: never chosen

void CloudBootstrapPart::Construct(Scenes& scenes) {
    const ICloudPlatformImplementation& cloud = _needs->iCloudPlatformImplementation;
    // Both are subscribed before the login is started, so that its answers find a listener.
    _lifetime.Add(cloud.AuthStatusChanged.Subscribe([this](bool authenticated) { OnAuthenticated(authenticated); }));
    _lifetime.Add(cloud.OnDataLoaded.Subscribe([this](const auto& record) { OnDataLoaded(record); }));
    if (StaysLoggedIn()) scenes.tasks.Start("log in again", scenes.life.Token(), LogInAgain());
}

// Whether the cloud is used is known only once the remote values are.
Task<> CloudBootstrapPart::LogInAgain() {
    // The text is empty until the remote values are there. The platform is then asked whatever the
    // value says; if the cloud isn't offered, OnAuthenticated drops the answer.
    co_await Until{[this] { return !_needs->mRemoteConfig.GetText(RemoteKeys::UseCloud).empty(); }};
    _needs->iCloudPlatformImplementation.LogIn();
}

bool CloudBootstrapPart::IsOffered() const {
    return _needs->iCloudPlatformImplementation.IsThere() &&
           _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseCloud);
}

// The platform may report a login that the player hasn't chosen here, or has ended: it counts only
// together with the saved choice.
bool CloudBootstrapPart::IsLoggedIn() const { return _authenticated && StaysLoggedIn(); }

bool CloudBootstrapPart::StaysLoggedIn() const {
    const int* state = _needs->saveStore.Find<int>(PrefKeys::IsAuthorized);
    return state && *state == LoggedIn;
}

std::string CloudBootstrapPart::UserId() const { return _needs->iCloudPlatformImplementation.UserId(); }
std::string CloudBootstrapPart::DeviceId() const { return _needs->iCloudPlatformImplementation.DeviceId(); }

void CloudBootstrapPart::LogIn(std::string_view source) {
    if (!IsOffered()) return;
    spdlog::debug("Cloud: Log in");
    // Saved before the platform is asked, because OnAuthenticated raises IsLoggedIn(), which would
    // be false without it.
    _needs->saveStore.Set(PrefKeys::IsAuthorized, LoggedIn);
    _hasToTell = source != "settings"; // which stay open, and tell themselves
    // A new attempt takes the place of one that still waits, so that one success isn't reported
    // for both sources.
    _login.Clear();
    _login.Add(StateChanged.Subscribe([this, from = std::string(source)](bool isLoggedIn) {
        if (!isLoggedIn) return;
        _login.Clear();
        _needs->windowEvents.OnCloudInteraction("success", from, "platform");
    }));
    _needs->iCloudPlatformImplementation.LogIn();
}

// The next login may be to another copy: nothing is sent there before that was compared.
void CloudBootstrapPart::LogOut() {
    if (!IsOffered()) return;
    _login.Clear();
    _needs->windowEvents.OnCloudInteraction("logout", "settings", "null");
    // Makes IsLoggedIn() false at once, though _authenticated may still be true: listeners of
    // StateChanged already find the new state.
    _needs->saveStore.Set(PrefKeys::IsAuthorized, LoggedOut);
    WritingEnabled = false;
    StateChanged.Raise(false);
    _needs->iCloudPlatformImplementation.LogOut();
}

void CloudBootstrapPart::OnAuthenticated(bool authenticated) {
    if (!IsOffered()) return;
    _authenticated = authenticated;
    // One login is told of once: refused after "main", this becomes true, and a further answer
    // without a new login makes it false again.
    HasFailed = std::exchange(_hasToTell, false) && !authenticated;
    StateChanged.Raise(IsLoggedIn());
    // Asked anew after the signal: if a listener has logged out meanwhile, no copy is loaded.
    if (IsLoggedIn()) _needs->iCloudPlatformImplementation.LoadCloudSave();
}

void CloudBootstrapPart::OnDataLoaded(const std::optional<CloudRecord>& record) {
    if (!IsOffered()) return;
    // Set before CloudDataUpdated is raised, so that a listener can send the first copy right
    // away.
    if (!record) WritingEnabled = true; // there is nothing to lose
    _cloudData = record;
    CloudDataUpdated.Raise(record);
}

void CloudBootstrapPart::Sync(const CloudRecord& data) {
    if (!CanWriteToCloud() || !IsOffered()) return;
    _needs->iCloudPlatformImplementation.SaveGame(data, _needs->prefsManager.GetFloat(PrefKeys::TimeInGame));
}
