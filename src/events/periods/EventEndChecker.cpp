#include "events/periods/EventEndChecker.h"

EventEndChecker::EventEndChecker(const Reactive<bool>& smthOpened, Subscriptions& lifetime) : _smthOpened(smthOpened) {
    lifetime.Add(smthOpened.SubscribeChanges([this](bool isOpened) {
        if (!isOpened) InvokeAll();
    }));
}

void EventEndChecker::CheckAndInvoke(Action onEnded, bool force) {
    if (_isLocked) return;
    const bool canEndNow = CanEndNow();
    AddToQueueForEnding(std::move(onEnded), force);
    if (canEndNow) InvokeAll();
}

void EventEndChecker::AddToQueueForEnding(Action onEnded, bool force) {
    if (force) _actions.clear();
    _actions.push_back(std::move(onEnded));
}

void EventEndChecker::InvokeAll() {
    const std::vector<Action> due = std::exchange(_actions, {}); // one that asks for another doesn't disturb the rest
    if (_isLocked) return;
    for (const Action& action : due)
        if (action) action();
}
