#pragma once
#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"

class EconomyEvents;
class GameStats;
class LootBoxConfig;
class LootBoxInventory;
class MUI;
class ZoneRewards;

// For each new star level the park gives a box instead of money, and more of them for an ad.
class StarLevelBoxes {
public:
    static constexpr int FirstLevelStartStarsLevelIndex = 2;
    static int StartStarsLevelIndex(const GameStats& stats); // from there on, in the running park

    void Construct(const ZoneRewards& zoneRewards, const MUI& ui);
    static constexpr auto Inject = &StarLevelBoxes::Construct;

private:
    void Give(int level);

    friend Container;
    struct Needs {
        const LootBoxConfig& lootBoxConfig;
        LootBoxInventory& lootBoxInventory;
        const GameStats& gameStats;
        EconomyEvents& economyEvents;
    };
    Given<Needs> _needs;
    int _extraBoxes = 0; // earned by an ad for the level that is shown
    Subscriptions _lifetime;
};
