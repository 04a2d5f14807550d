#pragma once
#include "engine/scene/Container.h"
#include "rewards/Reward.h"

class BuildingComponent;
class GameConfig;
class PrefsManager;
class ProgressEvents;
class Templates;
struct LevelStats;

// What a building gives when it reaches a star: assets/config/Star.json.
struct StarConfig {
    std::unique_ptr<Reward> _gemsReward; // may be left out
};
BOOST_DESCRIBE_STRUCT(StarConfig, (), (_gemsReward))

// What the player buys at a building: the building itself, and then level after level.
class BuildingPurchases {
public:
    virtual ~BuildingPurchases() = default;

    // False when it isn't for sale, or there is too little money. The gem of a star flies from the place given.
    bool Unlock(BuildingComponent& building) const;
    bool Upgrade(BuildingComponent& building, bool byHolding = false, const Object* gemFrom = nullptr) const;

    bool IsStar(int level) const; // a building that reaches it gets one
    bool StarsGiveGems() const { return _star._gemsReward != nullptr; }

    void Construct(Templates& templates);
    static constexpr auto Inject = &BuildingPurchases::Construct;

protected:
    virtual void ReportUnlocked(const BuildingComponent&) const {}
    virtual void ReportUpgraded(const BuildingComponent& building, bool byHolding) const;

private:
    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        const GameConfig& gameConfig;
        LevelStats& levelStats;
        ProgressEvents& progressEvents;
        RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
    StarConfig _star;
};
