/*
 * Shows the waiting windows of live events one after another. The greetings and the popup queue
 * share the same loop and differ only in what they are told at its end: Hidden or InvokeEnded.
 */
#include "start/greetings/GameEventAnnouncer.h"

#include <variant>

#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "ui/base/Window.h"

static const ServiceKind<GameEventActiveAnnouncer> gameEventActiveAnnouncerKind;
static const ServiceKind<GameEventEndAnnouncer> gameEventEndAnnouncerKind;

class GameEventAnnouncer::ShowAnnouncerEvent : public QueuedEvent<GameEventAnnouncer, std::monostate> {
public:
    ShowAnnouncerEvent(GameEventAnnouncer& holder, QueuedEventType type) : QueuedEvent(&holder, {}, type) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        _eventHolder->Begin([this] { InvokeEnded(); });
    }
};

void GameEventAnnouncer::Show() {
    Begin([this] { Hidden.Raise(); });
}

void GameEventAnnouncer::Begin(std::function<void()> then) {
    In().tasks.Start("tell of live events", In().life.Token(), ShowAll(std::move(then)));
}

Task<> GameEventAnnouncer::ShowAll(std::function<void()> then) {
    for (;;) {
        while (_needs->queuedEventsController.IsHeld()) co_await Frames{1};
        // Asked only after the wait, as holders may be added or forgotten meanwhile.
        if (!HasHolders()) break;
        // Takes the holder out of the line, so it must be called just once a round.
        Window& window = GetWindow();
        window.OpenByFade();
        co_await Next{window.Closed1};
    }
    then();
}

void GameEventAnnouncer::AnnounceInGameplay() {
    if (HasHolders()) QueueInGameplay();
}

void GameEventAnnouncer::QueueInGameplay() {
    QueuedEventsController& queue = _needs->queuedEventsController;
    // An announcer that plays or waits will also reach a holder added now, since its loop runs
    // until none is left. So one event in the queue is enough.
    const bool isPlaying = queue.HasCurrentEvent() && queue.CurrentEventType() == AnnouncedAs();
    if (!isPlaying && !queue.HoldsEvent(AnnouncedAs()))
        queue.AddEvent(std::make_shared<ShowAnnouncerEvent>(*this, AnnouncedAs()));
}
