/*
 * Lets a developer force the ice cream event's state and add to its saved amount. Force does
 * nothing while the event is switched off.
 */
#include "developer/DebugAction.h"
#include "events/icecream/MHybridEvent.h"

static void Force(Container& park, ChallengeEventState state) {
    if (auto& event = park.Get<MHybridEvent>(); event.IsSwitchedOn()) event.Timer().ForceStateForDebug(state);
}

static const DebugPage iceCreamPage(
    "IceCreamEvent",
    {
        {"ToStartingSoon1", [](Container& park) { Force(park, ChallengeEventState::StartingSoon); }},
        {"ToActive1", [](Container& park) { Force(park, ChallengeEventState::Active); }},
        {"ToInactive1", [](Container& park) { Force(park, ChallengeEventState::Inactive); }},
        {"AddIceCream",
         [](Container& park, int amount) { park.Get<MHybridEvent>().Progress().IncreaseSavedAmount(amount); },
         {1, 1'000'000}},
    });
