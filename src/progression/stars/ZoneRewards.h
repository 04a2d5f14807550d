#pragma once
#include <string>

#include "engine/reactive/Signal.h"
#include "engine/scene/Container.h"

class AdditionalLevelKey;
class MGame;
class Object;
class PrefsManager;
struct LevelStats;
struct RewardEvents;

// What the park pays for each new star level, once, be it at a later visit: money, unless somebody who hears of it
// gives something else.
class ZoneRewards {
public:
    Signal<int> Offered; // the star level whose screen opens now
    Signal<int> Taken;   // in one write with the note that it was

    void Begin() const; // once the stars that the park has already are counted
    int LastTaken() const;
    int Next() const; // the lowest star level whose reward wasn't taken; 0: none
    double Money(int level) const;

    // So many times its money, 0 when something else was given for it; coins fly from there.
    void Take(int level, int times = 1, const Object* coinsFrom = nullptr) const;

private:
    std::string Key() const;

    friend Container;
    struct Needs {
        const MGame& mGame;
        const LevelStats& levelStats;
        PrefsManager& prefsManager;
        const AdditionalLevelKey& additionalLevelKey;
        RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
};
