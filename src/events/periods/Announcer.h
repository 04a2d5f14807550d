#pragma once
#include "engine/reactive/Subscription.h"
#include "events/periods/EventPeriod.h"
#include "park/announcing/IAnnounceIconSource.h"
#include "start/greetings/GameEventAnnouncer.h"

class Container;
class MGameEvent;
class PrefsManager;
struct GameStartMemory;

// Tells when a live event begins and when it is over: among the greetings if that happened while nobody played, else as
// soon as the popup queue has time. Each time that the event takes place, its button comes flying once. Who starts the
// game again meanwhile is told again only if something big waits there. A farewell comes if it still brings something.
class Announcer : public IGameEventActiveHolder, public IGameEventEndHolder, public IAnnounceIconSource {
public:
    struct Announced {
        Window& active;
        Window& end;
        std::string iconShownKey;
    };

    bool LockedByTut = false; // a tutorial tells it instead

    Announcer(Container& park, const Announced& announced, const MGameEvent& event); // before its timer is woken

    Window& GetActiveWindow() override { return _announced.active; }
    bool HasNews() const override;
    void OnTaught();   // the tutorial has told it
    void OnLookedAt(); // the player has seen for himself how far he is
    Window& GetEndWindow() override { return _announced.end; }
    bool HasFarewell() const override;

    std::string_view PrefIconShownKey() const override { return _announced.iconShownKey; }
    bool HasIconShown() const override;
    void SaveFirstAnnounce() override;
    void ClearFirstAnnounce() override;

private:
    void OnUpdatedInRuntime(ChallengeEventState previous, ChallengeEventState current);
    void OnUpdatedInOffline(ChallengeEventState previous, ChallengeEventState current);
    void OnTold();
    void KeepWhatIsKnown();
    void Forget();                  // the next time that it takes place it tells anew
    bool WasShownFromStart() const; // it has told so since the game was started

    const Announced _announced;
    GameEventActiveAnnouncer& _activeAnnouncer;
    GameEventEndAnnouncer& _endAnnouncer;
    GameStartMemory& _memory;
    PrefsManager& _prefs;
    const MGameEvent& _event;
    bool _hasPassedStates = false; // while nobody played
    Subscriptions _lifetimeDisposables;
};
