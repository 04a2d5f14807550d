#pragma once
#include "engine/content/Read.h"
#include "rewards/Reward.h"
#include "saves/SavedKinds.h"

// Makes rewards known to content, and to saves that keep what was given. Their own .cpp has it, once:
//
//     static const RewardKind<GemsReward, TicketsReward> kinds;
template <class... Kind>
struct RewardKind {
    EntryKind<Reward, Kind...> inContent;
    SavedKind<Reward, Kind...> inSaves;
};
