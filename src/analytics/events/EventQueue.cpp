#include "analytics/events/EventQueue.h"

void EventQueue::QueueEvent(std::string_view name, EventParameters parameters) {
    _cachedEvents.push_back({std::string(name), std::move(parameters)});
}
