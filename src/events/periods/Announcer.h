#pragma once
#include "engine/reactive/Subscription.h"
#include "events/periods/EventPeriod.h"
#include "park/announcing/IAnnounceIconSource.h"
#include "start/greetings/GameEventAnnouncer.h"

class Container;
class IEventTimer;
class PrefsManager;
struct GameStartMemory;

// Tells when a live event begins and when it is over: among the greetings if that happened while nobody played, else as
// soon as the popup queue has time. Who starts the game while it takes place is told anew. Its button comes flying the
// first time only. Both are owed until the player has read of them, whatever comes between.
class Announcer : public IGameEventActiveHolder, public IGameEventEndHolder, public IAnnounceIconSource {
public:
    struct Announced {
        Window& active;
        Window& end;
        std::string iconShownKey, endUntoldKey; // of the saved game
    };

    bool LockedByTut = false; // a tutorial tells it instead

    Announcer(Container& park, const Announced& announced, IEventTimer& timer); // before that is woken

    Window& GetActiveWindow() override { return _announced.active; }
    Window& GetEndWindow() override { return _announced.end; }

    std::string_view PrefIconShownKey() const override { return _announced.iconShownKey; }
    bool HasIconShown() const override;
    void SaveFirstAnnounce() override;
    void ClearFirstAnnounce() override;

private:
    void OnUpdatedInRuntime(ChallengeEventState previous, ChallengeEventState current);
    void OnUpdatedInOffline(ChallengeEventState previous, ChallengeEventState current);
    void OweEnd();
    void AnnounceIcon();
    void ForgetBeginning();

    const Announced _announced;
    GameEventActiveAnnouncer& _activeAnnouncer;
    GameEventEndAnnouncer& _endAnnouncer;
    GameStartMemory& _memory;
    PrefsManager& _prefs;
    bool _hasPassedStates = false; // while nobody played
    Subscription _iconFlies;       // once the window that tells of it closes
    Subscriptions _lifetimeDisposables;
};
