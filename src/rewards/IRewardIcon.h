#pragma once

class Reward;

// Whatever shows a reward.
class IRewardIcon {
public:
    virtual ~IRewardIcon() = default;
    virtual const ::Reward* Reward() const = 0; // none: it shows nothing yet
};
