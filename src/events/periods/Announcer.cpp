#include "events/periods/Announcer.h"

#include "engine/scene/Container.h"
#include "events/periods/MGameEvent.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "start/greetings/GameStartEventController.h"
#include "ui/base/Window.h"

using enum ChallengeEventState;

namespace PrefKeys {
static const PrefKey<std::string> EventsTold{"GameEventsTold"};
}

// How far the player was when an event last told that it takes place.
struct ToldOfEvent {
    int Reached = 0;
};
BOOST_DESCRIBE_STRUCT(ToldOfEvent, (), (Reached))
using ToldOfEvents = std::map<std::string, ToldOfEvent>;

static ToldOfEvents LoadTold(PrefsManager& prefs) {
    ToldOfEvents told;
    LoadRecord(prefs, PrefKeys::EventsTold, told);
    return told;
}

Announcer::Announcer(Container& park, const Announced& announced, const MGameEvent& event)
    : _announced(announced),
      _activeAnnouncer(park.Get<GameEventActiveAnnouncer>()),
      _endAnnouncer(park.Get<GameEventEndAnnouncer>()),
      _memory(park.Get<GameStartMemory>()),
      _prefs(park.Get<PrefsManager>()),
      _event(event) {
    IEventTimer& timer = event.Timer();
    _lifetimeDisposables.Add(timer.StatePassedOffline.Subscribe([this](ChallengeEventState) {
        if (!LockedByTut) _hasPassedStates = true;
    }));
    _lifetimeDisposables.Add(timer.StateUpdatedInOfflineFrom.Subscribe([this](auto previous, auto current) {
        if (!LockedByTut) OnUpdatedInOffline(previous, current);
    }));
    _lifetimeDisposables.Add(timer.StateUpdatedInRuntime.Subscribe([this](auto previous, auto current) {
        if (!LockedByTut) OnUpdatedInRuntime(previous, current);
    }));
    _lifetimeDisposables.Add(announced.active.IsOpened.SubscribeChanges([this, &timer](bool isOpened) {
        if (isOpened && !LockedByTut && timer.CurrentEventState().Get() == Active) OnTold();
    }));
}

void Announcer::OnUpdatedInRuntime(ChallengeEventState previous, ChallengeEventState current) {
    if (previous == current) return;
    if (previous == Active) {
        Forget();
        _endAnnouncer.AddInGameplay(*this);
    } else if (current == Active) {
        _activeAnnouncer.AddInGameplay(*this);
    }
}

void Announcer::OnUpdatedInOffline(ChallengeEventState previous, ChallengeEventState current) {
    const bool isAnotherOne = std::exchange(_hasPassedStates, false);
    if (previous == Active && (current != Active || isAnotherOne)) {
        Forget();
        _endAnnouncer.Add(*this); // also while no greeting shows, as after a link: the next ones tell how it went
    }
    const bool isKnown = previous == Active && WasShownFromStart();
    if (current == Active && !isKnown && !_activeAnnouncer.Locked()) _activeAnnouncer.Add(*this);
}

// That it takes place. The button hides only now, with the window open: else it might never come back.
void Announcer::OnTold() {
    _memory.announced.insert(_announced.iconShownKey);
    KeepWhatIsKnown();
    if (HasIconShown()) return;
    SaveFirstAnnounce();
    OnFirstAnnounceStarted.Raise();
    _lifetimeDisposables.Add(GetActiveWindow().Closing.SubscribeOnce([this] { OnFirstAnnounceEnded.Raise(false); }));
}

void Announcer::OnTaught() {
    if (std::exchange(LockedByTut, false) && _event.Timer().CurrentEventState().Get() == Active) KeepWhatIsKnown();
}

void Announcer::KeepWhatIsKnown() {
    ToldOfEvents told = LoadTold(_prefs);
    told[_announced.iconShownKey] = {.Reached = _event.Reached().done};
    SaveRecord(_prefs, PrefKeys::EventsTold, told);
}

bool Announcer::HasNews() const {
    const ToldOfEvents told = LoadTold(_prefs);
    const auto last = told.find(_announced.iconShownKey);
    if (last == told.end()) return true;
    const EventReach reached = _event.Reached();
    return reached.done > last->second.Reached && reached.callsPlayer;
}

bool Announcer::HasFarewell() const { return _event.HasFarewell(); }

// Who has been there needs no introduction any more.
void Announcer::OnLookedAt() {
    if (_event.Timer().CurrentEventState().Get() == Active) KeepWhatIsKnown();
}

bool Announcer::WasShownFromStart() const { return _memory.announced.contains(_announced.iconShownKey); }
void Announcer::Forget() {
    _memory.announced.erase(_announced.iconShownKey);
    ToldOfEvents told = LoadTold(_prefs);
    if (told.erase(_announced.iconShownKey)) SaveRecord(_prefs, PrefKeys::EventsTold, told);
    ClearFirstAnnounce();
}

bool Announcer::HasIconShown() const { return _prefs.HasKey(PrefIconShownKey()); }
void Announcer::SaveFirstAnnounce() { _prefs.SetInt(PrefIconShownKey(), 1); }
void Announcer::ClearFirstAnnounce() { _prefs.DeleteKey(PrefIconShownKey()); }
