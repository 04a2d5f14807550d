#pragma once
#include <vector>

#include "engine/scene/Component.h"

class Clock;
class MGame;
class MGameEvent;
class PrefsManager;
class StarAmountProvider;

// Without the calendar each event lives on a cycle of its own. This lets it begin: some days after the player's first
// one, and with the stars for it.
class MEventSynchronizer : public Component {
public:
    void AddEvent(MGameEvent& event) { _allGameEvents.push_back(&event); } // while the park is made
    void Wake() override;
    void OnDestroy() override { _lifetimeDisposables.Clear(); }

    bool CanEventStart(int dayInterval) const;

private:
    void InvokeEvents();

    friend Container;
    struct Needs {
        MGame& mGame;
        const StarAmountProvider& starAmountProvider;
        const Clock& clock;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    std::vector<MGameEvent*> _allGameEvents;
    Subscriptions _lifetimeDisposables;
};
BOOST_DESCRIBE_STRUCT(MEventSynchronizer, (), ())
