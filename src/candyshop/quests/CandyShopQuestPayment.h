#pragma once
#include <vector>

#include "engine/scene/Given.h"

class CandyMachineBalanceProvider;
class CandyShopAchievements;
class CandyShopQuestBase;
class CandyShopQuests;
class Container;
class Object;
class PrefsManager;
class Reward;
struct RewardEvents;

// Pays the quests of the candy event, in its park.
class CandyShopQuestPayment {
public:
    using Icons = std::vector<const Object*>; // where each of its rewards shows, and flies from

    // All that it gives in one write: whoever is killed has it, or gets it at the next visit. False when there is
    // nothing to pay.
    bool Pay(const CandyShopQuestBase& quest, const Icons& icons = {}) const;

    // The event is over, and the player back home: all that quests still owe but tokens, which are worth nothing now.
    std::vector<const Reward*> GiveLeft() const;

private:
    void Give(const CandyShopQuestBase& quest, const Icons& icons) const;

    friend Container;
    struct Needs {
        CandyShopQuests& candyShopQuests;
        CandyShopAchievements& candyShopAchievements;
        CandyMachineBalanceProvider& candyMachineBalanceProvider;
        PrefsManager& prefsManager;
        RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
};
