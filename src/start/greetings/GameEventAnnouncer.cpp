#include "start/greetings/GameEventAnnouncer.h"

#include <variant>

#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "park/quiet/QuietMoment.h"
#include "ui/base/Window.h"

static const ServiceKind<GameEventActiveAnnouncer> gameEventActiveAnnouncerKind;
static const ServiceKind<GameEventEndAnnouncer> gameEventEndAnnouncerKind;

class GameEventAnnouncer::ShowAnnouncerEvent : public QueuedEvent<GameEventAnnouncer, std::monostate> {
public:
    ShowAnnouncerEvent(GameEventAnnouncer& holder, QueuedEventType type) : QueuedEvent(&holder, {}, type) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        _eventHolder->ShowAll([this] { InvokeEnded(); });
    }
};

void GameEventAnnouncer::Show() {
    _hasGreeted = false;
    ShowAll([this] { Hidden.Raise(); });
}

void GameEventActiveAnnouncer::Show() {
    if (_needs->gameEventEndAnnouncer.HasJustGreeted()) return Hidden.Raise();
    GameEventAnnouncer::Show();
}

void GameEventAnnouncer::ShowAll(std::function<void()> then) {
    if (!HasHolders()) return then();
    Window* window = GetWindow();
    if (!window) return ShowAll(std::move(then));
    _hasGreeted = true;
    window->OpenByFade();
    _shown.Add(window->Closed1.SubscribeOnce([this, then = std::move(then)] { ShowAll(then); }));
}

void GameEventAnnouncer::QueueInGameplay() {
    if (_isWaiting) return;
    if (!_needs->quietMoment.IsPlayerBusy())
        return AddToQueue(); // else it would lie over the card, under a finger that holds its button
    _isWaiting = true;
    In().tasks.Start("announce an event", In().life.Token(), AddOnceFree());
}

Task<> GameEventAnnouncer::AddOnceFree() {
    co_await _needs->quietMoment.Lasting(Calm);
    _isWaiting = false;
    AddToQueue();
}

void GameEventAnnouncer::AddToQueue() {
    QueuedEventsController& queue = _needs->queuedEventsController;
    const bool isPlaying = queue.HasCurrentEvent() && queue.CurrentEventType() == AnnouncedAs();
    if (!isPlaying && !queue.HoldsEvent(AnnouncedAs()))
        queue.AddEvent(std::make_shared<ShowAnnouncerEvent>(*this, AnnouncedAs()));
}
