/*
 * Listens for the SDK covering the game, then activates the app, at once or after the SDK has
 * started.
 */
#include "start/reminders/MSocialSdk.h"

#include <spdlog/spdlog.h>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "platform/social/ISocialSdk.h"

static const ContentKind<MSocialSdk> mSocialSdkKind;

void MSocialSdk::Wake() {
    _lifetime.Add(_needs->iSocialSdk.GameShown.Subscribe([this](bool isShown) { OnHideGame(isShown); }));
    if (_needs->iSocialSdk.IsInitialized()) return _needs->iSocialSdk.ActivateApp();
    // Subscribed before the start, so an end reported during the call itself isn't missed.
    _lifetime.Add(_needs->iSocialSdk.InitializeEnded.SubscribeOnce([this] { InitCallback(); }));
    _needs->iSocialSdk.Initialize();
}

void MSocialSdk::InitCallback() const {
    // The start can also end in failure, so the event alone proves nothing.
    if (!_needs->iSocialSdk.IsInitialized()) return spdlog::warn("The social SDK could not be started");
    _needs->iSocialSdk.ActivateApp();
    _needs->iSocialSdk.SetAutoLogAppEvents(false);
}

// Sets the scale outright: whatever it was before, it is 1 afterwards.
void MSocialSdk::OnHideGame(bool isGameShown) const { _needs->clock.TimeScale = isGameShown ? 1 : 0; }
