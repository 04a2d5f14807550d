#include "start/greetings/GameEventAnnouncer.h"

#include <variant>

#include "engine/content/Services.h"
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
    ShowAll([this] { Hidden.Raise(); });
}

void GameEventAnnouncer::ShowAll(std::function<void()> then) {
    if (!HasHolders()) return then();
    Window& window = GetWindow();
    window.OpenByFade();
    _shown.Add(window.Closed1.SubscribeOnce([this, then = std::move(then)] { ShowAll(then); }));
}

void GameEventAnnouncer::AnnounceInGameplay() {
    if (HasHolders()) QueueInGameplay();
}

void GameEventAnnouncer::QueueInGameplay() {
    QueuedEventsController& queue = _needs->queuedEventsController;
    const bool isPlaying = queue.HasCurrentEvent() && queue.CurrentEventType() == AnnouncedAs();
    if (!isPlaying && !queue.HoldsEvent(AnnouncedAs()))
        queue.AddEvent(std::make_shared<ShowAnnouncerEvent>(*this, AnnouncedAs()));
}
