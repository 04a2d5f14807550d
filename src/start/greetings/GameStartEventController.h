#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <set>
#include <string>

#include "config/stations/StationType.h"
#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "start/greetings/GameStartEventType.h"
#include "ui/queue/IQueuedEvent.h"

class GameStartEvent;
class MGame;
class MRemoteConfig;
class QueuedEventsController;
class Templates;
struct LevelStats;

// What the greetings remember from scene to scene.
struct GameStartMemory {
    bool isLocked = false;           // none shows: the player only changes parks
    bool triggeredOnce = false;      // the player was greeted since the game was started
    std::set<std::string> announced; // live events that have told since then that they take place
};

// Shows the greetings one after the other, as a single event of the popup queue.
class GameStartEventController : public Component, public IQueuedEventsHolder {
public:
    static std::vector<GameStartEventType> BuiltInOrder(Templates& templates); // without what the studio sends

    static constexpr double EnablingDelay = 0.5; // seconds until the first one

    void Construct(const MRemoteConfig& remotes, const MGame& mGame);
    static constexpr auto Inject = &GameStartEventController::Construct;

    virtual void OnResumedAgain() { Enable(true); }
    virtual void OnGameLoaded();
    virtual void Register(GameStartEvent& event);
    virtual bool WillShow(const GameStartEvent& event) const; // it has its turn in this scene still, as far as is known

    void Enable(bool ignorePrevious); // false: only what is owed, when the player was greeted before
    void LockShow(); // until all greetings that the next scene has have come; then only what is owed still shows
    void UnlockShow();
    void KillEvent();            // of the queue, at once
    bool IsAboutToGreet() const; // it has its turn, and nothing has shown yet
    bool IsLocked() const { return _needs->gameStartMemory.isLocked; }

protected:
    GameStartMemory& Memory() const { return _needs->gameStartMemory; }

private:
    class GameStartQueuedEvent;
    Task<> Begin(std::shared_ptr<GameStartQueuedEvent> event, bool ignorePrevious);
    Task<> UnlockSoon();
    bool HaveAllCome() const;
    void ShowNext();
    void OnHidden(const GameStartEvent& event);
    Task<> GoOn();
    int GetOfferPriority(GameStartEventType type) const; // -1: it never shows

    friend Container;
    struct Needs {
        QueuedEventsController& queuedEventsController;
        GameStartMemory& gameStartMemory;
    };
    Given<Needs> _needs;
    std::vector<GameStartEventType> _order, _shouldSkip;
    std::vector<GameStartEvent*> _events; // in that order
    bool _isOnlyOwedShown = false;
    int _currentIndex = -1;                                                   // of the one that shows
    std::weak_ptr<GameStartQueuedEvent> _gameStartQueuedEvent, _playingEvent; // the youngest; the one that has its turn
    Subscriptions _lifetimeDisposable;
};
BOOST_DESCRIBE_STRUCT(GameStartEventController, (), ())

// In the event's park nothing greets the player before its first station has come to a level. What other live events
// have to tell goes through the popup queue until then.
class EventGameStartEventController : public GameStartEventController {
public:
    using Super = GameStartEventController;
    StationType _firstStationType = StationType::SweetBear;
    int _firstStationLevel = 1;

    void OnResumedAgain() override;
    void OnGameLoaded() override;
    bool WillShow(const GameStartEvent& event) const override;

private:
    bool CantShow() const;
    void AnnounceEvents();
    Task<> AnnounceSoon();
    friend Container;
    struct Needs {
        const LevelStats& levelStats;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(EventGameStartEventController, (), (_firstStationType, _firstStationLevel))
