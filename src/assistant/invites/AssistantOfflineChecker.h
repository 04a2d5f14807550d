#pragma once
#include <array>

#include "engine/scene/Given.h"
#include "outfits/items/OutfitRarity.h"

class AssistantConfig;
class Clock;
class Container;
class MAfkTimer;
class MInventory;
class Object;
class PrefsManager;
struct RewardEvents;

// While the player was away, other parks invited his worker: the more often the rarer he is dressed. Each invitation is
// a gem. Until the player has them, the time away that earned them stays saved, so that nothing is lost and nothing
// counts twice.
class AssistantOfflineChecker {
public:
    struct Invites {
        int calls = 0;
        float afkTime = 0; // seconds in which they came
    };

    Invites CheckOfflineCalls(); // counts once in the life of the game; later it tells what is still owed
    void Collect(const Object* from);
    void Drop(); // of somebody who doesn't know yet what an assistant is

    struct Outcome {
        int calls = 0;
        float additionalTimeLeft = 0; // counts the next time
    };
    Outcome ProcessDate(float timeElapsed, OutfitRarity rarity) const;

private:
    using Seconds = std::array<float, 3>; // for hat, top and trousers
    Seconds Load() const;
    void Save(const Seconds& carried, bool areOwed) const;

    friend Container;
    struct Needs {
        const AssistantConfig& assistantConfig;
        const MInventory& mInventory;
        const MAfkTimer& mAfkTimer;
        PrefsManager& prefsManager;
        const Clock& clock;
        RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
    bool _checkedThisSession = false;
    Invites _owed;
    Seconds _afterwards{}; // carried on once these are paid
};
