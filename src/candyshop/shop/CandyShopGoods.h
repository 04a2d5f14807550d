#pragma once
#include "economy/boosters/BoosterType.h"
#include "engine/scene/Given.h"

class Container;
class GameStats;
class MAnalytics;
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
        MAnalytics& mAnalytics;
    };
    Given<Needs> _needs;
};
