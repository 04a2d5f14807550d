/*
 * Makes the ice cream reward known as a reward kind.
 */
#include "events/icecream/IceCreamReward.h"

#include "rewards/RewardKind.h"

static const RewardKind<IceCreamReward> iceCreamRewardKind;
