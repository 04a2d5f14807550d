#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <vector>

#include "rewards/Reward.h"
#include "saves/SavedKinds.h"

// What an event gives by itself at its end: the player had earned it, and not taken it. Alike things are one.
class LeftRewards {
public:
    void Add(const Reward& reward);
    const std::vector<std::unique_ptr<Reward>>& All() const { return _all; }

private:
    std::vector<std::unique_ptr<Reward>> _all;
    BOOST_DESCRIBE_CLASS(LeftRewards, (), (), (), (_all))
};
