#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <vector>

#include "engine/content/Names.h"
#include "engine/world/models/RecipeName.h"
#include "rewards/Reward.h"

class Templates;

// One of the great names of the water business, in his tub.
struct BigFish {
    Term _name;
    RecipeName _model;
    Term _greeting;                 // who he is and what he wants
    Term _convinced, _notConvinced; // his answers to a pitch

    std::string Face() const { return "models/" + _model.name; } // for images
};
BOOST_DESCRIBE_STRUCT(BigFish, (), (_name, _model, _greeting, _convinced, _notConvinced))

// Who waits at the end of each run, and what he gives: one after the other and again from the beginning, from
// assets/config/BossFight.json.
class BossFightConfig {
public:
    std::vector<BigFish> _bosses;
    std::vector<std::unique_ptr<Reward>> _rewards;

    explicit BossFightConfig(Templates& templates);
    const BigFish& GetBoss(int runnerLevel) const;
    const Reward& GetReward(int runnerLevel) const;
    bool PaysInvestCoins(int runnerLevel) const; // the run pays less then; only the first such reward counts
    void CheckSettings(const ContentCheck&) const;

private:
    std::size_t _investorRewardIndex = 0;
};
BOOST_DESCRIBE_STRUCT(BossFightConfig, (), (_bosses, _rewards))
