/*
 * Shows greeting windows one after the other, in the order that a remote list gives. Signals from
 * MGame lead to Enable, which puts one event into the popup queue; once that is played, Begin,
 * ShowNext, OnHidden and GoOn pass control along until no greeting is left, and the event ends.
 * Construct must run before Register, which turns away greetings that aren't in the order read
 * there. The lock and the mark of having greeted live in GameStartMemory, outside the controller,
 * so they also steer the controller of the next scene.
 */
#include "start/greetings/GameStartEventController.h"

#include <algorithm>
#include <boost/describe/enum_from_string.hpp>
#include <sstream>

#include "config/remote/BuiltInRemote.h"
#include "config/remote/MRemoteConfig.h"
#include "core/stats/LevelStats.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "park/levels/MGame.h"
#include "start/greetings/GameEventAnnouncer.h"
#include "ui/queue/QueuedEventsController.h"

namespace RemoteKeys {
static const RemoteKey<std::string> StartWindowsQueue{"start_windows_queue"};
} // namespace RemoteKeys

static const ServiceKind<GameStartEventController> gameStartEventControllerKind;
static const ServiceKind<EventGameStartEventController, GameStartEventController> eventGameStartEventControllerKind;

static constexpr QueuedEventType GameStart{"GameStart", 200};

// One turn in the popup queue. It hands Begin a shared pointer to itself, so it outlives the waits
// there even when KillEvent takes it out of the queue. The bool it carries is ignorePrevious.
class GameStartEventController::GameStartQueuedEvent : public QueuedEvent<GameStartEventController, bool>,
                                                       public std::enable_shared_from_this<GameStartQueuedEvent> {
public:
    GameStartQueuedEvent(GameStartEventController& holder, bool ignorePrevious)
        : QueuedEvent(&holder, ignorePrevious, GameStart) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        Scene& scene = _eventHolder->In();
        scene.tasks.Start("greet the player", scene.life.Token(), _eventHolder->Begin(shared_from_this(), _eventData));
    }
    // KillEvent and ShowNext may both end the same event; the flag lets only the first of them
    // reach InvokeEnded.
    void EndOnce() {
        if (!std::exchange(_isOver, true)) InvokeEnded();
    }
    bool IsOver() const { return _isOver; }
    bool GreetsAnew() const { return _eventData; }

private:
    bool _isOver = false;
};

// Names must match the enumerators exactly, without spaces around the commas; others are dropped
// and leave no gap. From "StarterPack,Other,DailyOffer", StarterPack gets place 0 and DailyOffer
// place 1.
static std::vector<GameStartEventType> OrderIn(const std::string& queue) {
    std::vector<GameStartEventType> order;
    std::istringstream names(queue);
    for (std::string name; std::getline(names, name, ',');)
        if (GameStartEventType type{}; boost::describe::enum_from_string(name.c_str(), type)) order.push_back(type);
    return order;
}

std::vector<GameStartEventType> GameStartEventController::BuiltInOrder(Templates& templates) {
    return OrderIn(BuiltInRemoteText(templates, RemoteKeys::StartWindowsQueue));
}

void GameStartEventController::Construct(const MRemoteConfig& remotes, const MGame& mGame) {
    _lifetimeDisposable.Add(mGame.LevelUpped.SubscribeOnce([this] { LockShow(); }));
    _lifetimeDisposable.Add(mGame.GameLoaded.SubscribeOnce([this] { OnGameLoaded(); }));
    _lifetimeDisposable.Add(mGame.GameResumedAgain.Subscribe([this] { OnResumedAgain(); }));

    _order = OrderIn(remotes.GetStringValue(RemoteKeys::StartWindowsQueue));
}

int GameStartEventController::GetOfferPriority(GameStartEventType type) const {
    const auto place = std::ranges::find(_order, type);
    return place == _order.end() ? -1 : static_cast<int>(place - _order.begin());
}

void GameStartEventController::Register(GameStartEvent& event) {
    const auto priority = [this](const GameStartEvent* e) { return GetOfferPriority(e->EventType()); };
    if (priority(&event) < 0) return;
    // Keeps _events sorted whatever the order of arrival, with equals behind those already there.
    // When places 0 and 2 have registered, a greeting with place 1 goes between them.
    _events.insert(std::ranges::upper_bound(_events, priority(&event), {}, priority), &event);
    if (HaveAllCome()) In().tasks.Start("unlock greetings", In().life.Token(), UnlockSoon());
}

// A scene needn't have one for each name on the list.
bool GameStartEventController::HaveAllCome() const {
    return std::ranges::all_of(In().Root().FindAllBelow<GameStartEvent>(), [this](GameStartEvent* event) {
        // Inactive greetings aren't waited for, nor are unlisted ones: Register turns those away,
        // so waiting for them would hold up the unlocking for good.
        return !event->IsActive() || GetOfferPriority(event->EventType()) < 0 || std::ranges::count(_events, event) > 0;
    });
}

Task<> GameStartEventController::UnlockSoon() {
    co_await Frames{3};
    // Must be read before UnlockShow clears the flag. While it was set, OnGameLoaded had no effect
    // here, so the call is made up for below.
    const bool hasGreetedNobody = IsLocked();
    UnlockShow();
    if (!hasGreetedNobody) co_return;
    Memory().triggeredOnce = true; // only what is owed is made up for
    OnGameLoaded();
}

bool GameStartEventController::WillShow(const GameStartEvent& event) const {
    if (GetOfferPriority(event.EventType()) < 0 || IsLocked()) return false;
    const auto next = _gameStartQueuedEvent.lock();
    const bool isNextForAll = next && next != _playingEvent.lock() && !next->IsOver() && next->GreetsAnew();
    // The greeting that shows now still counts. At _currentIndex 1, places 1 and 2 in _events are
    // yet to come, place 0 is not.
    const bool isYetToCome = _currentIndex >= 0 && !_isOnlyOwedShown &&
                             std::ranges::find(_events, &event) - _events.begin() >= _currentIndex;
    return !_needs->gameStartMemory.triggeredOnce || isNextForAll || isYetToCome;
}

bool GameStartEventController::IsAboutToGreet() const {
    const QueuedEventsController& queue = _needs->queuedEventsController;
    return queue.HasCurrentEvent() && queue.CurrentEventType() == GameStart && _currentIndex < 0;
}

void GameStartEventController::LockShow() {
    _needs->gameStartMemory.isLocked = _needs->gameStartMemory.triggeredOnce = true;
    for (GameStartEvent* event : _events) event->Lock();
}

void GameStartEventController::UnlockShow() {
    for (GameStartEvent* event : _events) event->Unlock();
    _needs->gameStartMemory.isLocked = false;
}

void GameStartEventController::OnGameLoaded() {
    if (!IsLocked()) Enable(false);
}

void GameStartEventController::Enable(bool ignorePrevious) {
    const auto event = std::make_shared<GameStartQueuedEvent>(*this, ignorePrevious);
    _gameStartQueuedEvent = event;
    _needs->queuedEventsController.AddEvent(event);
}

void GameStartEventController::KillEvent() {
    const auto event = _gameStartQueuedEvent.lock();
    if (!event) return;
    _needs->queuedEventsController.RemoveEvent(*event); // it may still wait for its turn
    // Begin and ShowNext check IsOver and stop, so no further greeting opens. One that already
    // shows isn't closed by this.
    event->EndOnce();
}

Task<> GameStartEventController::Begin(std::shared_ptr<GameStartQueuedEvent> event, bool ignorePrevious) {
    co_await Seconds{EnablingDelay};
    while (_needs->queuedEventsController.IsHeld()) co_await Frames{1}; // what was paid before has come now
    if (event->IsOver()) co_return;
    // Read before triggeredOnce is set below; the other way round, even the first round would show
    // only what is owed.
    _isOnlyOwedShown = _needs->gameStartMemory.triggeredOnce && !ignorePrevious;
    _playingEvent = event;
    ShowNext();
    _needs->gameStartMemory.triggeredOnce = true;
}

void GameStartEventController::ShowNext() {
    // Each pass moves one place on, then ends the round, skips the greeting, or shows it and
    // returns. With three greetings of which the second can't show, the first call stops at 0, the
    // next passes 1 and stops at 2, and the last reaches 3, puts the index back to -1 and ends the
    // event.
    for (;;) {
        ++_currentIndex;
        const auto playing = _playingEvent.lock();
        const bool isOver = !playing || playing->IsOver();
        if (_currentIndex >= std::ssize(_events) || IsLocked() || isOver) {
            _currentIndex = -1;
            if (!isOver) playing->EndOnce();
            return;
        }
        GameStartEvent& event = *_events[static_cast<std::size_t>(_currentIndex)];
        if (!event.CanShow() || (_isOnlyOwedShown && !event.IsOwed()) ||
            std::ranges::count(_shouldSkip, event.EventType()))
            continue;
        _lifetimeDisposable.Add(event.Hidden.SubscribeOnce([this, &event] { OnHidden(event); }));
        return event.Show();
    }
}

void GameStartEventController::OnHidden(const GameStartEvent& event) {
    // Nothing empties this list, so a type named here stays skipped in later rounds of the same
    // controller.
    std::ranges::copy(event.SkipIfShown(), std::back_inserter(_shouldSkip));
    In().tasks.Start("go on greeting", In().life.Token(), GoOn());
}

Task<> GameStartEventController::GoOn() {
    while (_needs->queuedEventsController.IsHeld()) co_await Frames{1};
    ShowNext();
}

bool EventGameStartEventController::CantShow() const {
    return _needs->levelStats.Station(_firstStationType).UpgradedLevelNumber.Get() < _firstStationLevel;
}

void EventGameStartEventController::OnGameLoaded() {
    if (!CantShow()) return GameStartEventController::OnGameLoaded();
    // The _needs of this class hides that of the base, so the shared memory is reached through
    // Memory(). With the mark set, a later Enable(false) shows only what is owed.
    Memory().triggeredOnce = true;
    AnnounceEvents();
}

void EventGameStartEventController::OnResumedAgain() { CantShow() ? AnnounceEvents() : Enable(true); }

bool EventGameStartEventController::WillShow(const GameStartEvent& event) const {
    return CantShow() || GameStartEventController::WillShow(event);
}

void EventGameStartEventController::AnnounceEvents() {
    In().tasks.Start("tell of live events", In().life.Token(), AnnounceSoon());
}

Task<> EventGameStartEventController::AnnounceSoon() {
    co_await Seconds{EnablingDelay}; // until they know the time
    for (GameEventAnnouncer* events : In().Root().FindAllBelow<GameEventAnnouncer>()) events->AnnounceInGameplay();
}
