#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <vector>

#include "rewards/Reward.h"

class Templates;

// What the Big Fish give, one after the other and again from the beginning, from assets/config/BossFight.json.
class BossFightConfig {
public:
    std::vector<std::unique_ptr<Reward>> _rewards;

    explicit BossFightConfig(Templates& templates);
    const Reward& GetReward(int runnerLevel) const;
    bool PaysInvestCoins(int runnerLevel) const; // the run pays less then; only the first such reward counts
    void CheckSettings(const ContentCheck&) const;

private:
    std::size_t _investorRewardIndex = 0;
};
BOOST_DESCRIBE_STRUCT(BossFightConfig, (), (_rewards))
