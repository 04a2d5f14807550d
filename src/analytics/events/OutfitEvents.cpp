#include "analytics/events/OutfitEvents.h"

OutfitEvents::OutfitEvents(EventQueue& queue) : EventGroup(queue) {}
