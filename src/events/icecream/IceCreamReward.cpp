#include "events/icecream/IceCreamReward.h"

#include "engine/content/Read.h"

static const EntryKind<Reward, IceCreamReward> iceCreamRewardKind;
