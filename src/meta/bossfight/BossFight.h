#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <vector>

#include "engine/scene/Given.h"

class BossFightConfig;
class Container;
class DashAnalytics;
class IdleRunningProgress;
class MetaCard;
class MetaConfig;
class MetaEvents;
class Object;
class PrefsManager;
class Reward;
struct RewardEvents;

// A boss fight: a pitch before the Big Fish at the end of a run. Who wins has won at once; the reward is paid when the
// player has seen it, and at the latest when the next park begins.
class BossFight {
public:
    using Cards = std::vector<const MetaCard*>;

    void Open();                 // the player stands before the desk: one more attempt
    double BossStrength() const; // of the one that waits
    bool Fight(const Cards& cards);

    std::unique_ptr<Reward> OwedReward() const; // won, not paid; none: nothing is
    void PayOwedReward(const Object* from = nullptr);

private:
    std::unique_ptr<Reward> RewardNow() const;

    friend Container;
    struct Needs {
        const MetaConfig& metaConfig;
        const BossFightConfig& bossFightConfig;
        IdleRunningProgress& idleRunningProgress;
        DashAnalytics& dashAnalytics;
        const MetaEvents& metaEvents;
        PrefsManager& prefsManager;
        RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
};
