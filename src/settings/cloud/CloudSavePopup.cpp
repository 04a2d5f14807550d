/*
 * Offers the login with the button that fits the platform, and pays gems for the first login that
 * succeeds after a click here. The click closes the window at once, so the payment waits on the
 * login state and not on the window. CloudRewarded in the prefs keeps it from being paid again.
 */
#include "settings/cloud/CloudSavePopup.h"

#include "analytics/events/WindowEvents.h"
#include "core/systems/ParkSession.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "platform/device/IsIos.h"
#include "rewards/GemPromise.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/cloud/CloudBootstrapPart.h"

static const ContentKind<CloudSavePopup> cloudSavePopupKind;

static const PrefKey<int> CloudRewarded{"CloudRewarded"};

void CloudSavePopup::OnOpened() {
    Window::OnOpened();
    _androidButton->Owner().SetActive(!IsIos);
    _iosButton->Owner().SetActive(IsIos);
    _gemIcon->SetActive(!IsRewarded());
    _openedDisposable.Add(_needs->gemPromise.Follow(
        FirstLogin(), [this](const std::string& gems) { _gemIcon->FindBelow<Label>()->SetText("+" + gems); }));
    for (const Ref<Button>& button : {_androidButton, _iosButton})
        _openedDisposable.Add(button->Clicked.Subscribe([this] { LogIn(); }));
}

bool CloudSavePopup::IsRewarded() const { return _needs->prefsManager.GetInt(CloudRewarded) == 1; }

void CloudSavePopup::LogIn() {
    _gemTimes = _needs->gemPromise.Times().Get();
    // Subscribes before LogIn below, so that an early answer isn't missed. _subbed keeps a second
    // click from adding a second payment.
    if (!IsRewarded() && !std::exchange(_subbed, true)) RewardFirstLogin();
    _needs->windowEvents.OnCloudInteraction("click", "main", "platform");
    _needs->cloudBootstrapPart.LogIn("main");
    Close();
}

void CloudSavePopup::RewardFirstLogin() {
    const Subscription success = _needs->cloudBootstrapPart.StateChanged.Subscribe([this](bool isLoggedIn) {
        // A failed login leaves the subscription in place, so a later success still pays.
        if (!isLoggedIn) return;
        _lifetime.Clear();
        Reward();
    });
    _lifetime.Add(success);
    _needs->parkSession.GameDisposable.Add(success);
}

void CloudSavePopup::Reward() const {
    const PrefsManager::Batch together(_needs->prefsManager);
    // The gems count as many times as at the click, whatever the promise says by now.
    const GemPromise::Kept kept(_needs->gemPromise, _gemTimes);
    _needs->prefsManager.SetInt(CloudRewarded, 1);
    FirstLogin().Apply(_needs->rewardEvents, *_gemIcon, {});
}
