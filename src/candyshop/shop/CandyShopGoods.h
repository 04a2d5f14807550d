#pragma once
#include "economy/boosters/BoosterType.h"
#include "engine/scene/Given.h"

class CandyShopEvents;
class Container;
class EconomyEvents;
class GameStats;
class MBoosters;
class Object;
class PrefsManager;
class Reward;
struct RewardEvents;

// What the shop sells for gems while the candy event takes place. False when gems are missing, or it is sold out.
class CandyShopGoods {
public:
    bool IsLimited(BoosterType type) const;
    bool BuyBooster(BoosterType type) const;
    bool BuyBox(const Reward& box, int price, const Object& from) const;

private:
    friend Container;
    struct Needs {
        GameStats& gameStats;
        MBoosters& mBoosters;
        PrefsManager& prefsManager;
        RewardEvents& rewardEvents;
        EconomyEvents& economyEvents;
        const CandyShopEvents& candyShopEvents;
    };
    Given<Needs> _needs;
};
