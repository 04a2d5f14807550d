#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/frame/Task.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Given.h"
#include "platform/cloud/CloudRecord.h"

class ICloudPlatformImplementation;
class MRemoteConfig;
class PrefsManager;
class SaveStore;
class Scenes;
class WindowEvents;

// The player's login to the copy of the game in the cloud, and the way there. While "use_cloud" is off it does nothing.
class CloudBootstrapPart {
public:
    // A copy from the cloud has taken the place of the saves: whoever keeps some of them in mind reads them again.
    Signal<> CloudGameReload;

    Signal<bool> StateChanged; // logged in or not, after each change
    Signal<std::optional<CloudRecord>> CloudDataUpdated;

    bool WritingEnabled = false; // the copy was compared with the saves, or there is none yet
    bool IsCompared = false;     // since the login
    bool IsTaken = false;        // in the place of the saves: the park that begins is the copy

    bool HasFailed = false; // a login that a window closed with: until the player knows

    void Construct(Scenes& scenes);
    static constexpr auto Inject = &CloudBootstrapPart::Construct;

    bool IsOffered() const;              // there is a cloud, and the game uses it
    void LogIn(std::string_view source); // "loading_popup", "main" or "settings"
    void LogOut();
    bool IsLoggedIn() const;
    bool StaysLoggedIn() const; // whoever has logged in is again at each start, once the cloud answers
    bool CanWriteToCloud() const { return IsLoggedIn() && WritingEnabled; }
    void Sync(const CloudRecord& data); // sends it, when it may

    const std::optional<CloudRecord>& CloudData() const { return _cloudData; } // as it was loaded last
    std::string UserId() const;
    std::string DeviceId() const;

private:
    Task<> LogInAgain();
    void OnAuthenticated(bool authenticated);
    void OnDataLoaded(const std::optional<CloudRecord>& record);

    friend Container;
    struct Needs {
        ICloudPlatformImplementation& iCloudPlatformImplementation;
        const MRemoteConfig& mRemoteConfig;
        WindowEvents& windowEvents;
        SaveStore& saveStore; // the login belongs to the device and never travels
        const PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    bool _authenticated = false, _hasToTell = false;
    std::optional<CloudRecord> _cloudData;
    Subscriptions _lifetime, _login;
};
