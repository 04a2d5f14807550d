#include "events/periods/Announcer.h"

#include "engine/scene/Container.h"
#include "events/periods/IEventTimer.h"
#include "saves/PrefsManager.h"
#include "start/greetings/GameStartEventController.h"
#include "ui/base/Window.h"

using enum ChallengeEventState;

Announcer::Announcer(Container& park, const Announced& announced, IEventTimer& timer)
    : _announced(announced),
      _activeAnnouncer(park.Get<GameEventActiveAnnouncer>()),
      _endAnnouncer(park.Get<GameEventEndAnnouncer>()),
      _memory(park.Get<GameStartMemory>()),
      _prefs(park.Get<PrefsManager>()) {
    _lifetimeDisposables.Add(timer.StatePassedOffline.Subscribe([this](ChallengeEventState) {
        if (!LockedByTut) _hasPassedStates = true;
    }));
    _lifetimeDisposables.Add(timer.StateUpdatedInOfflineFrom.Subscribe([this](auto previous, auto current) {
        if (!LockedByTut) OnUpdatedInOffline(previous, current);
    }));
    _lifetimeDisposables.Add(timer.StateUpdatedInRuntime.Subscribe([this](auto previous, auto current) {
        if (!LockedByTut) OnUpdatedInRuntime(previous, current);
    }));
}

void Announcer::OnUpdatedInRuntime(ChallengeEventState previous, ChallengeEventState current) {
    if (previous == current) return;
    if (previous == Active) {
        _endAnnouncer.AddInGameplay(*this);
        ClearFirstAnnounce();
    } else if (current == Active) {
        _activeAnnouncer.AddInGameplay(*this);
        SetShowAtStart(); // who comes back from the background has been told
        if (!_activeAnnouncer.Locked()) AnnounceIcon();
    }
}

void Announcer::OnUpdatedInOffline(ChallengeEventState previous, ChallengeEventState current) {
    const bool isAnotherOne = std::exchange(_hasPassedStates, false);
    if (previous == Active && (current != Active || isAnotherOne)) AddToEndAnnouncer();
    if (current != Active) return;
    if (previous != Active || isAnotherOne || !WasShownFromStart()) AddToActiveByOffline();
    SetShowAtStart();
}

void Announcer::AddToActiveByOffline() {
    if (_activeAnnouncer.Locked()) return;
    _activeAnnouncer.Add(*this);
    AnnounceIcon();
}

void Announcer::AddToEndAnnouncer() {
    if (_endAnnouncer.Locked()) return;
    _endAnnouncer.Add(*this);
    ClearFirstAnnounce();
}

void Announcer::AnnounceIcon() {
    if (HasIconShown()) return;
    SaveFirstAnnounce();
    OnFirstAnnounceStarted.Raise();
    _lifetimeDisposables.Add(GetActiveWindow().Closing.SubscribeOnce([this] { OnFirstAnnounceEnded.Raise(false); }));
}

bool Announcer::WasShownFromStart() const { return _memory.announced.contains(_announced.iconShownKey); }
void Announcer::SetShowAtStart() { _memory.announced.insert(_announced.iconShownKey); }

bool Announcer::HasIconShown() const { return _prefs.HasKey(PrefIconShownKey()); }
void Announcer::SaveFirstAnnounce() { _prefs.SetInt(PrefIconShownKey(), 1); }
void Announcer::ClearFirstAnnounce() { _prefs.DeleteKey(PrefIconShownKey()); }
