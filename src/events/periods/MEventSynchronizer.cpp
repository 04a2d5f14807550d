/*
 * Wakes the modules of events that run on their own cycles, once the star amount is known. An
 * event with a saved period goes on at once; a new one needs enough days since the first session
 * and then waits for its stars. Events must be added before Wake, which subscribes to nothing when
 * there are none.
 */
#include "events/periods/MEventSynchronizer.h"

#include "engine/content/Services.h"
#include "events/periods/MGameEvent.h"
#include "events/stars/StarAmountProvider.h"
#include "park/levels/MGame.h"
#include "saves/PrefKeys.h"
#include "saves/time/LocalDays.h"

static const ServiceKind<MEventSynchronizer> mEventSynchronizerKind;

static StarDependedEventType StarsFor(ConcreteCalendarEventType type) {
    switch (type) {
        case ConcreteCalendarEventType::Challenge:
            return StarDependedEventType::ChallengeEvent;
        case ConcreteCalendarEventType::IceCream:
            return StarDependedEventType::HybridEvent;
        case ConcreteCalendarEventType::CandyShop:
            return StarDependedEventType::CandyShopEvent;
    }
    throw std::invalid_argument("no such event");
}

void MEventSynchronizer::Wake() {
    if (!_allGameEvents.empty())
        _lifetimeDisposables.Add(FirstTrue(_needs->mGame.StarsAmountInitialized, [this] { InvokeEvents(); }));
}

void MEventSynchronizer::InvokeEvents() {
    for (MGameEvent* event : _allGameEvents) {
        if (event->Timer().IsStartedOnce())
            event->InvokeModulesAwake(); // whatever park this is
        else if (CanEventStart(event->DayInterval()))
            _lifetimeDisposables.Add(_needs->starAmountProvider.WhenThere(StarsFor(event->Type()), false,
                                                                          [event] { event->InvokeModulesAwake(); }));
    }
}

bool MEventSynchronizer::CanEventStart(int dayInterval) const {
    const LocalDay today = Today(_needs->clock);
    // Without a saved first day today counts as the first, so only an interval of 0 or less
    // passes. With a first day on the 3rd and an interval of 2, the event may start from the 5th.
    const LocalDay first = LoadDay(_needs->prefsManager, _needs->clock, PrefKeys::FirstSessionDateTime).value_or(today);
    return today >= first + std::chrono::days(dayInterval);
}
