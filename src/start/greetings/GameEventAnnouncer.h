#pragma once
#include <algorithm>
#include <boost/describe.hpp>
#include <deque>

#include "start/greetings/GameStartEvent.h"
#include "ui/queue/QueuedEventsController.h"

class Window;

// A live event that has something to say when it begins.
struct IGameEventActiveHolder {
    virtual ~IGameEventActiveHolder() = default;
    virtual Window& GetActiveWindow() = 0;
};
// And when it is over.
struct IGameEventEndHolder {
    virtual ~IGameEventEndHolder() = default;
    virtual Window& GetEndWindow() = 0;
};

// Shows the windows of live events that began or ended: among the greetings, or during play as soon as the popup queue
// has time.
class GameEventAnnouncer : public GameStartEvent, public IQueuedEventsHolder {
public:
    using Super = GameStartEvent;

    std::vector<GameStartEventType> SkipIfShown() const override { return {}; }
    void Initialize() override {}
    bool CanShow() const override { return true; }
    bool IsOwed() const override { return HasHolders(); } // it happened while the player went to another park
    void Show() override;
    void AnnounceInGameplay(); // where nobody is greeted

protected:
    virtual bool HasHolders() const = 0;
    virtual Window& GetWindow() = 0; // of the next one, which has had its turn then
    virtual QueuedEventType AnnouncedAs() const = 0;
    void QueueInGameplay();

private:
    class ShowAnnouncerEvent;
    void Begin(std::function<void()> then);
    Task<> ShowAll(std::function<void()> then);

    friend Container;
    struct Needs {
        QueuedEventsController& queuedEventsController;
    };
    Given<Needs> _needs;
};

template <class TAnnounceHolder>
class GameEventAnnouncerOf : public GameEventAnnouncer {
public:
    void Add(TAnnounceHolder& holder) { // for the next greetings
        if (std::ranges::count(_holders, &holder) == 0) _holders.push_back(&holder);
    }
    bool Forget(const TAnnounceHolder& holder) { return std::erase(_holders, &holder) > 0; } // true: it waited
    void AddInGameplay(TAnnounceHolder& holder) {
        Add(holder);
        QueueInGameplay();
    }

protected:
    bool HasHolders() const override { return !_holders.empty(); }
    TAnnounceHolder& TakeHolder() {
        TAnnounceHolder& next = *_holders.front();
        _holders.pop_front();
        return next;
    }

private:
    std::deque<TAnnounceHolder*> _holders;
};

class GameEventActiveAnnouncer : public GameEventAnnouncerOf<IGameEventActiveHolder> {
public:
    GameStartEventType EventType() const override { return GameStartEventType::GameEventsStartAnnounce; }

private:
    Window& GetWindow() override { return TakeHolder().GetActiveWindow(); }
    QueuedEventType AnnouncedAs() const override { return {"ShowActiveAnnouncer", 45}; }
};
BOOST_DESCRIBE_STRUCT(GameEventActiveAnnouncer, (), ())

class GameEventEndAnnouncer : public GameEventAnnouncerOf<IGameEventEndHolder> {
public:
    GameStartEventType EventType() const override { return GameStartEventType::GameEventsEndingAnnounce; }

private:
    Window& GetWindow() override { return TakeHolder().GetEndWindow(); }
    QueuedEventType AnnouncedAs() const override { return {"ShowEndAnnouncer", 45}; }
};
BOOST_DESCRIBE_STRUCT(GameEventEndAnnouncer, (), ())
