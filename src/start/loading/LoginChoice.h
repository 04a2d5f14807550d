#pragma once
#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"

class CloudBootstrapPart;
class LoadingScreen;
class PrefsManager;
class WindowEvents;

// Lets the player choose, once, whether the game is kept in the cloud too. Without a cloud everybody is a guest.
class LoginChoice {
public:
    Task<> Make();

private:
    void ShowButtons();
    void PlayAsGuest();
    void Login();
    void Choose(int authorized, const char* loginType);

    friend Container;
    struct Needs {
        LoadingScreen& loadingScreen;
        WindowEvents& windowEvents;
        PrefsManager& prefsManager;
        CloudBootstrapPart& cloudBootstrapPart;
    };
    Given<Needs> _needs;
    Subscriptions _buttons;
};
