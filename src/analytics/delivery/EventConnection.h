#pragma once
#include "analytics/events/EventQueue.h"
#include "engine/scene/Given.h"

class MAnalytics;

// Connects the catalogue of analytics with what some of its events tell and reach beside, for as long as the game runs.
class EventConnection {
public:
    ~EventConnection();
    void Construct(MAnalytics& mAnalytics);
    static constexpr auto Inject = &EventConnection::Construct;

private:
    friend Container;
    using Needs = EventSurroundings;
    Given<Needs> _needs;
    MAnalytics* _mAnalytics = nullptr;
};
