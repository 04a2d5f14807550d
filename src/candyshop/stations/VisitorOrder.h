#pragma once
#include "config/stations/StationType.h"

class EventReceptionBuilding;
class VisitorInfo;

// What a visitor of the bay wants, until all of it has been brought.
struct VisitorOrder {
    ::VisitorInfo* VisitorInfo = nullptr;
    int AmountRequested = 0; // sweets that nobody makes yet
    int AmountServed = 0;    // that are still to come
    StationType Type = StationType::Default;
    EventReceptionBuilding* building = nullptr; // where it waits
};
