#include "rewards/RewardEvents.h"

#include "engine/content/Services.h"

static const ServiceKind<RewardEvents> rewardEventsKind;
