#pragma once
#include <functional>

#include "ui/queue/IQueuedEvent.h"

class BaseUI;

// Lets a window with an offer take over the screen. It lasts until that is closed and what was bought there was seen.
class OfferEvent
    : public QueuedEvent<const IQueuedEventsHolder, std::function<void(std::function<void()> onFinished)>> {
public:
    using Opener = std::function<void(std::function<void()> onFinished)>;
    OfferEvent(const IQueuedEventsHolder& holder, QueuedEventType type, const BaseUI& ui, Opener open)
        : QueuedEvent(&holder, std::move(open), type), _ui(ui) {}
    bool IsGlobal() const override { return true; }
    void Play() override;

private:
    const BaseUI& _ui;
};
