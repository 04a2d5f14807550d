#include "analytics/events/LiveEvents.h"

LiveEvents::LiveEvents(EventQueue& queue) : EventGroup(queue) {}
