#pragma once
#include <algorithm>
#include <boost/describe.hpp>
#include <deque>

#include "engine/frame/Task.h"
#include "start/greetings/GameStartEvent.h"
#include "ui/queue/QueuedEventsController.h"

class QuietMoment;
class Window;

// A live event that has something to say when it begins.
struct IGameEventActiveHolder {
    virtual ~IGameEventActiveHolder() = default;
    virtual Window& GetActiveWindow() = 0;
    virtual bool HasNews() const { return true; } // asked when its turn has come: else it says nothing
};
// And when it is over.
struct IGameEventEndHolder {
    virtual ~IGameEventEndHolder() = default;
    virtual Window& GetEndWindow() = 0;
    virtual bool HasFarewell() const { return true; } // asked when its turn has come
};

// Shows the windows of live events that began or ended: among the greetings, or during play as soon as the popup queue
// has time. Who is buying something, or tapping on helpers for a quest, finishes that first.
class GameEventAnnouncer : public GameStartEvent, public IQueuedEventsHolder {
public:
    using Super = GameStartEvent;
    static constexpr double Calm = 2; // seconds after the player has bought

    std::vector<GameStartEventType> SkipIfShown() const override { return {}; }
    void Initialize() override {}
    bool CanShow() const override { return true; }
    bool IsOwed() const override { return HasHolders(); } // also to who comes home from the bay
    void Show() override;

    virtual bool HasHolders() const = 0;                // somebody has something to say
    bool HasJustGreeted() const { return _hasGreeted; } // with a window, when the game was last opened

protected:
    virtual Window* GetWindow() = 0; // of the next one, which has had its turn then
    virtual QueuedEventType AnnouncedAs() const = 0;
    void QueueInGameplay();

private:
    class ShowAnnouncerEvent;
    void ShowAll(std::function<void()> then);
    void AddToQueue();
    Task<> AddOnceFree();

    friend Container;
    struct Needs {
        QueuedEventsController& queuedEventsController;
        const QuietMoment& quietMoment;
    };
    Given<Needs> _needs;
    bool _isWaiting = false, _hasGreeted = false;
    Subscriptions _shown;
};

template <class TAnnounceHolder>
class GameEventAnnouncerOf : public GameEventAnnouncer {
public:
    void Add(TAnnounceHolder& holder) { // for the next greetings
        if (std::ranges::count(_holders, &holder) == 0) _holders.push_back(&holder);
    }
    void AddInGameplay(TAnnounceHolder& holder) {
        Add(holder);
        if (CanShow()) QueueInGameplay();
    }

    bool HasHolders() const override { return !_holders.empty(); }

protected:
    TAnnounceHolder& TakeHolder() {
        TAnnounceHolder& next = *_holders.front();
        _holders.pop_front();
        return next;
    }

private:
    std::deque<TAnnounceHolder*> _holders;
};

class GameEventEndAnnouncer : public GameEventAnnouncerOf<IGameEventEndHolder> {
public:
    GameStartEventType EventType() const override { return GameStartEventType::GameEventsEndingAnnounce; }

private:
    Window* GetWindow() override {
        IGameEventEndHolder& next = TakeHolder();
        return next.HasFarewell() ? &next.GetEndWindow() : nullptr;
    }
    QueuedEventType AnnouncedAs() const override { return {"ShowEndAnnouncer", 45}; }
};
BOOST_DESCRIBE_STRUCT(GameEventEndAnnouncer, (), ())

// Among the greetings it waits for the next ones when an end was told: the button of what began is there anyway.
class GameEventActiveAnnouncer : public GameEventAnnouncerOf<IGameEventActiveHolder> {
public:
    using Super = GameEventAnnouncer;
    bool _isAtHome = true; // on a visit elsewhere nobody is told: they are once they are back

    bool CanShow() const override { return _isAtHome; }
    void Show() override;
    GameStartEventType EventType() const override { return GameStartEventType::GameEventsStartAnnounce; }

private:
    Window* GetWindow() override {
        IGameEventActiveHolder& next = TakeHolder();
        return next.HasNews() ? &next.GetActiveWindow() : nullptr;
    }
    QueuedEventType AnnouncedAs() const override { return {"ShowActiveAnnouncer", 45}; }

    friend Container;
    struct Needs {
        const GameEventEndAnnouncer& gameEventEndAnnouncer;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(GameEventActiveAnnouncer, (), (_isAtHome))
