#include "ui/queue/QueuedEventsController.h"

#include <algorithm>

#include "core/systems/ParkSession.h"
#include "engine/content/Services.h"
#include "ui/base/BaseUI.h"

static const ServiceKind<QueuedEventsController> queuedEventsControllerKind;

QueuedEventsController::QueuedEventsController(BaseUI& ui, const ParkSession& park) : Mediator(*this, ui) {
    Mediator.Enable();
    _lifetime.Add(park.Leaving.Subscribe([this] { _isLeft = true; }));
    _lifetime.Add(ui.Destroyed.Subscribe([this] { OnDestroy(); })); // while all holders live
}

void QueuedEventsController::AddEvent(std::shared_ptr<IQueuedEvent> event) {
    const int priority = event->EventType().priority;
    const auto before = std::find_if(_events.begin(), _events.end(),
                                     [&](const auto& waiting) { return waiting->EventType().priority <= priority; });
    _events.insert(before, std::move(event));
    PlayNextEvent();
}

void QueuedEventsController::PlayNextEvent() {
    if (_currentEvent || IsHeld() || _events.empty()) return;
    const std::shared_ptr<IQueuedEvent> event = _events.front(); // may end, and another begin, while it starts
    _events.erase(_events.begin());
    _currentEvent = event;
    _currentEnds = event->Ended.Subscribe([this] { EventEnded(); });
    if (event->IsGlobal()) SetEventAsGlobal();
    event->Play();
}

void QueuedEventsController::EventEnded() {
    if (_isGlobalEvent) GlobalEventEnded.Raise();
    _currentEnds.End();
    _currentEvent = nullptr;
    _isGlobalEvent = false;
    Mediator.ForgetExceptions();
    PlayNextEvent();
}

void QueuedEventsController::GoOn() {
    _isHeld = false;
    PlayNextEvent();
}

void QueuedEventsController::SetEventAsGlobal() {
    _isGlobalEvent = true;
    GlobalEventStarted.Raise();
}

bool QueuedEventsController::HoldsEvent(const IQueuedEventsHolder& holder) const {
    return std::any_of(_events.begin(), _events.end(), [&](const auto& e) { return e->Holder() == &holder; });
}

bool QueuedEventsController::HoldsEvent(QueuedEventType type) const {
    return std::any_of(_events.begin(), _events.end(), [&](const auto& e) { return e->EventType() == type; });
}

bool QueuedEventsController::HoldsEvent(const IQueuedEvent* event) const {
    return std::any_of(_events.begin(), _events.end(), [&](const auto& e) { return e.get() == event; });
}

void QueuedEventsController::RemoveEvents(QueuedEventType type) {
    std::erase_if(_events, [&](const auto& e) { return e->EventType() == type; });
}

void QueuedEventsController::RemoveEvent(const IQueuedEvent& event) {
    std::erase_if(_events, [&](const auto& e) { return e.get() == &event; });
}

void QueuedEventsController::AbandonAllEvents() {
    _currentEnds.End();
    const auto current = std::exchange(_currentEvent, nullptr);
    const auto waiting = std::exchange(_events, {});
    _isGlobalEvent = false;
    if (current) current->AbandonEvent();
    for (const auto& event : waiting) event->AbandonEvent();
}

void QueuedEventsController::OnDestroy() {
    AbandonAllEvents();
    Mediator.Disable();
}
