#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/widgets/drawing/Icon.h"
#include "rewards/Reward.h"

// A reward, and what its card shows of it.
struct DailyGift {
    std::unique_ptr<Reward> _reward;
    PictureName _picture;
    std::string _usedAt; // button of the main screen where it flies to; none: a counter shows it
};
BOOST_DESCRIBE_STRUCT(DailyGift, (), (_reward, _picture, _usedAt))
