#include "analytics/events/WindowEvents.h"

WindowEvents::WindowEvents(EventQueue& queue) : EventGroup(queue) {}
