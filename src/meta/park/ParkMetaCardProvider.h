#pragma once
#include "engine/scene/Given.h"
#include "meta/cards/MetaInventory.h"

class EconomyEvents;

// Gives the player the first idea, which is found in the park.
class ParkMetaCardProvider {
public:
    MetaInventory::Card ProvideParkCard();

private:
    friend Container;
    struct Needs {
        MetaInventory& metaInventory;
        const GameStats& gameStats;
        PrefsManager& prefsManager;
        const EconomyEvents& economyEvents;
    };
    Given<Needs> _needs;
};
