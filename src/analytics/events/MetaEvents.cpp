#include "analytics/events/MetaEvents.h"

MetaEvents::MetaEvents(EventQueue& queue) : EventGroup(queue) {}
