#pragma once
#include <memory>
#include <vector>

#include "engine/widgets/drawing/Icon.h"
#include "rewards/Reward.h"

// A reward, and what its card shows of it.
struct DailyGift {
    std::unique_ptr<Reward> _reward;
    PictureName _picture;
};
BOOST_DESCRIBE_STRUCT(DailyGift, (), (_reward, _picture))
