/*
 * Points the catalogue at the surroundings held here and clears that pointer on destruction;
 * without Construct there is nothing to clear.
 */
#include "analytics/delivery/EventConnection.h"

#include "analytics/MAnalytics.h"
#include "engine/content/Services.h"

static const ServiceKind<EventConnection> eventConnectionKind;

void EventConnection::Construct(MAnalytics& mAnalytics) {
    _mAnalytics = &mAnalytics;
    _mAnalytics->surroundings = _needs.operator->();
}

EventConnection::~EventConnection() {
    if (_mAnalytics) _mAnalytics->surroundings = nullptr;
}
