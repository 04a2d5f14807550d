/*
 * Gathers copies of rewards, adding up those with equal previews: 5 and then 3 become one entry of
 * 8.
 */
#include "events/announcing/LeftRewards.h"

#include <algorithm>

void LeftRewards::Add(const Reward& reward) {
    const auto alike = std::ranges::find(_all, reward.Preview(), [](const auto& it) { return it->Preview(); });
    if (alike == _all.end())
        _all.push_back(reward.Copy(reward.Amount()));
    else
        *alike = reward.Copy((*alike)->Amount() + reward.Amount());
}
