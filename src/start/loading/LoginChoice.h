#pragma once
#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"

class CloudBootstrapPart;
class LoadingScreen;
class MAnalytics;
class MRemoteConfig;
class PrefsManager;

// Lets the player choose, once, whether the game is kept in the cloud too. Without a cloud everybody is a guest.
class LoginChoice {
public:
    void Construct(LoadingScreen& screen, const MRemoteConfig& remotes, MAnalytics& mAnalytics, PrefsManager& prefs,
                   CloudBootstrapPart& cloudBootstrapPart);
    static constexpr auto Inject = &LoginChoice::Construct;

    Task<> Make();

private:
    void ShowButtons();
    void PlayAsGuest();
    void Login();
    void Choose(int authorized, const char* loginType);

    LoadingScreen* _screen = nullptr;
    const MRemoteConfig* _remotes = nullptr;
    MAnalytics* _mAnalytics = nullptr;
    PrefsManager* _prefs = nullptr;
    CloudBootstrapPart* _cloudBootstrapPart = nullptr;
    Subscriptions _buttons;
};
