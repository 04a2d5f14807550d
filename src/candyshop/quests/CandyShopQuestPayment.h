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
    // All that it gives in one write: whoever is killed has it, or gets it at the next visit. Icons fly from there.
    // False when there is nothing to pay.
    bool Pay(const CandyShopQuestBase& quest, const Object* from = nullptr) const;

    // The event is over, and the player back home: all that quests still owe but tokens, which are worth nothing now.
    std::vector<const Reward*> GiveLeft() const;

private:
    void Give(const CandyShopQuestBase& quest, const Object* from) const;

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
