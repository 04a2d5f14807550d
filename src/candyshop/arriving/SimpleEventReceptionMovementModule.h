/*
 * Declares the plainest way to come and go: a walk from one entry point and back to it.
 */
#pragma once
#include "candyshop/arriving/EventReceptionVisitorMovementModule.h"

// On foot, the way they came.
class SimpleEventReceptionMovementModule : public EventReceptionVisitorMovementModule {
public:
    using Super = EventReceptionVisitorMovementModule;
    Ref<Object> _entryPoint;

    void AddVisitorMoveIn(VisitorInfo& visitor, Object& place) override;
    // Frees the place at once, before the visitor has moved away from it.
    void AddVisitorMoveOut(VisitorInfo& visitor, int place) override;

private:
    Task<> GoHome(VisitorInfo* visitor);
};
BOOST_DESCRIBE_STRUCT(SimpleEventReceptionMovementModule, (EventReceptionVisitorMovementModule), (_entryPoint))
