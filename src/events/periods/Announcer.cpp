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
    if (_prefs.HasKey(_announced.endUntoldKey)) _endAnnouncer.Add(*this);
    _lifetimeDisposables.Add(_announced.end.Closing.Subscribe([this] { _prefs.DeleteKey(_announced.endUntoldKey); }));
    _lifetimeDisposables.Add(_announced.active.BaseOpened.Subscribe([this, &timer](Window*) { // also by a link
        _activeAnnouncer.Forget(*this);
        if (timer.CurrentEventState().Get() == Active) SaveFirstAnnounce();
    }));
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
    ForgetBeginning();
    if (previous == Active) {
        OweEnd();
        _endAnnouncer.AddInGameplay(*this);
    } else if (current == Active) {
        _memory.announced.insert(_announced.iconShownKey);
        if (!_activeAnnouncer.Locked()) AnnounceIcon();
        _activeAnnouncer.AddInGameplay(*this);
    }
}

void Announcer::OnUpdatedInOffline(ChallengeEventState previous, ChallengeEventState current) {
    const bool hasPassedStates = std::exchange(_hasPassedStates, false);
    const bool isSameOne = previous == Active && current == Active && !hasPassedStates;
    if (!isSameOne) ForgetBeginning();
    if (previous == Active && !isSameOne) {
        OweEnd();
        _endAnnouncer.Add(*this);
    }
    if (current != Active) return;
    const bool isFirstTime = _memory.announced.insert(_announced.iconShownKey).second;
    if (HasIconShown() && (!isFirstTime || _activeAnnouncer.Locked())) return;
    _activeAnnouncer.Add(*this);
    if (_activeAnnouncer.WillShow()) AnnounceIcon(); // else it would wait for that, out of sight
}

void Announcer::OweEnd() { _prefs.SetInt(_announced.endUntoldKey, 1); }

void Announcer::AnnounceIcon() {
    if (HasIconShown() || !_iconFlies.Ended()) return;
    OnFirstAnnounceStarted.Raise();
    _iconFlies = GetActiveWindow().Closing.SubscribeOnce([this] { OnFirstAnnounceEnded.Raise(false); });
}

// Of an earlier one, perhaps before anybody told of it.
void Announcer::ForgetBeginning() {
    ClearFirstAnnounce();
    if (!_activeAnnouncer.Forget(*this) || _iconFlies.Ended()) return;
    _iconFlies.End();
    OnFirstAnnounceEnded.Raise(false);
}

bool Announcer::HasIconShown() const { return _prefs.HasKey(PrefIconShownKey()); }
void Announcer::SaveFirstAnnounce() { _prefs.SetInt(PrefIconShownKey(), 1); }
void Announcer::ClearFirstAnnounce() { _prefs.DeleteKey(PrefIconShownKey()); }
