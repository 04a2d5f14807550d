#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <vector>

#include "engine/content/Names.h"
#include "engine/world/models/RecipeName.h"
#include "rewards/Reward.h"

class Templates;

struct BigFishLines {
    Term _greeting;
    Term _convinced, _notConvinced; // the answers to a pitch
};
BOOST_DESCRIBE_STRUCT(BigFishLines, (), (_greeting, _convinced, _notConvinced))

// One of the great names of the water business, in his tub.
struct BigFish {
    Term _name;
    RecipeName _model, _laughing, _yawning; // as he is, once he is convinced, and when he isn't
    RecipeName _office, _walls;             // what only he has there, and its colours
    std::vector<BigFishLines> _lines; // first who he is and what he wants, then for those who convinced him before

    std::string Face() const { return "models/" + _model.name; } // for images
    std::string YawningFace() const { return "models/" + _yawning.name; }
};
BOOST_DESCRIBE_STRUCT(BigFish, (), (_name, _model, _laughing, _yawning, _office, _walls, _lines))

// Who waits at the end of each run, and what he gives: one after the other and again from the beginning, from
// assets/config/BossFight.json.
class BossFightConfig {
public:
    std::vector<BigFish> _bosses;
    std::vector<std::unique_ptr<Reward>> _rewards;

    explicit BossFightConfig(Templates& templates);
    const BigFish& GetBoss(int runnerLevel) const;
    const BigFishLines& GetLines(int runnerLevel) const; // his, at this meeting
    const Reward& GetReward(int runnerLevel) const;
    static std::string TermOf(const Reward& won); // what the player reads of it: "WonGems"
    bool PaysInvestCoins(int runnerLevel) const;  // the run pays less then; only the first such reward counts
    void CheckSettings(const ContentCheck&) const;

private:
    std::size_t _investorRewardIndex = 0;
};
BOOST_DESCRIBE_STRUCT(BossFightConfig, (), (_bosses, _rewards))
