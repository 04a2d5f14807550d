#pragma once
#include <functional>
#include <memory>

#include "engine/frame/Task.h"
#include "ui/queue/IQueuedEvent.h"

class Scene;

// Lets a window with an offer take over the screen. It lasts until that is finished.
class OfferEvent
    : public QueuedEvent<const IQueuedEventsHolder, std::function<void(std::function<void()> onFinished)>> {
public:
    using Opener = std::function<void(std::function<void()> onFinished)>;
    OfferEvent(const IQueuedEventsHolder& holder, QueuedEventType type, Opener open)
        : QueuedEvent(&holder, std::move(open), type) {}
    bool IsGlobal() const override { return true; }
    void Play() override;
};

// What opens by itself closes nothing that the player looks at. It waits outside of the queue, where it would hold up
// others.
Task<> UntilScreenIsFree(Scene& park);
Task<> OfferOnceFree(Scene& park, std::shared_ptr<OfferEvent> offer, double after = 0); // seconds
