/*
 * Decides whether an offer may greet the player and announces its button once. OnStarted registers
 * it with the controller, and Show marks it as shown, after which CanShow refuses. Both
 * announcements check the saved key, save it, raise the start, and raise the end later.
 */
#include "monetisation/offers/GameStartOffer.h"

#include "config/remote/MRemoteConfig.h"
#include "core/stats/GameStats.h"
#include "engine/scene/Scene.h"
#include "saves/PrefsManager.h"
#include "start/greetings/GameStartEventController.h"
#include "ui/base/Window.h"

namespace RemoteKeys {
static const RemoteKey<bool> StartWindowsQueueControl{"start_windows_queue_control"};
} // namespace RemoteKeys

void GameStartOffer::Construct(const MRemoteConfig& remotes) {
    _controlEnabled = remotes.GetBooleanValue(RemoteKeys::StartWindowsQueueControl);
}

void GameStartOffer::OnStarted() {
    Initialize();
    // Set before registering, so that the controller never meets it as showable.
    if (Locked()) _wasShown = true; // the player only changes parks
    Controller().Register(*this);
}

bool GameStartOffer::CanShow() const {
    // Session 2 is the first that passes.
    return !_wasShown && _controlEnabled && _canShow && _needs->gameStats.SessionNumber() > 1;
}

void GameStartOffer::Show() { _wasShown = true; }

bool GameStartOffer::HasIconShown() const { return _needs->prefsManager.HasKey(PrefIconShownKey()); }
void GameStartOffer::SaveFirstAnnounce() { _needs->prefsManager.SetInt(PrefIconShownKey(), 1); }
void GameStartOffer::ClearFirstAnnounce() { _needs->prefsManager.DeleteKey(PrefIconShownKey()); }

void GameStartOffer::ShowAnnounceIconAsEvent(int frameAmountToWait) {
    if (HasIconShown()) return;
    // Saved before the start is raised, so a second call, even from a listener, returns at once.
    SaveFirstAnnounce();
    OnFirstAnnounceStarted.Raise();
    In().tasks.Start("announce an offer", In().life.Token(), EndAnnounceAfter(frameAmountToWait));
}

Task<> GameStartOffer::EndAnnounceAfter(int frames) {
    if (frames > 0) co_await Frames{frames};
    // Asked only now, as the offer may have ended during the wait. Listeners get true from here
    // and false when a window's closing ends it.
    if (!IsEnded()) OnFirstAnnounceEnded.Raise(true);
}

void GameStartOffer::ShowAnnounceIconByWindow(const Window& offerWindow) {
    if (HasIconShown()) return;
    SaveFirstAnnounce();
    OnFirstAnnounceStarted.Raise();
    _announced.Add(offerWindow.Closing.SubscribeOnce([this] {
        if (!IsEnded()) OnFirstAnnounceEnded.Raise(false);
    }));
}
