#include "outfits/sets/OutfitSetRewards.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <set>

#include "analytics/MAnalytics.h"
#include "engine/content/Services.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "rewards/Reward.h"
#include "saves/PrefsManager.h"

static const ServiceKind<OutfitSetRewards> outfitSetRewardsKind;

bool OutfitSetRewards::IsOpen(OutfitSet set) const {
    return _needs->outfitsConfig.GetRarity(set) != OutfitRarity::Common &&
           !_needs->mInventory.GrantedSets.Contains(set);
}

bool OutfitSetRewards::CanClaim(OutfitSet set) const {
    if (!IsOpen(set)) return false;
    std::set<OutfitBodyPart> owned;
    for (const auto& item : _needs->mInventory.Items())
        if (item->Set() == set) owned.insert(item->BodyPart());
    return owned.size() == 3;
}

void OutfitSetRewards::Claim(OutfitSet set, const Object* from) {
    if (!CanClaim(set)) return;
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->mInventory.GrantedSets.Add(set);
    const OutfitRarity rarity = _needs->outfitsConfig.GetItem(set, OutfitBodyPart::Head).Rarity;
    _needs->outfitsConfig.GetSetReward(rarity).Give(_needs->rewardEvents, from, {});
    _needs->mAnalytics.OnSetInteraction("collected", boost::describe::enum_to_string(set, ""));
    OutfitSetRewardClaimed.Raise();
}

int OutfitSetRewards::SetsWithinReach() const {
    return static_cast<int>(std::ranges::count_if(_needs->outfitsConfig.Sets(), [this](OutfitSet set) {
        return IsOpen(set) && (CanClaim(set) || _needs->outfitsConfig.GetRarity(set) == OutfitRarity::Rare);
    }));
}

bool OutfitSetRewards::HasUncollectedReward() const {
    return std::ranges::any_of(_needs->outfitsConfig.Sets(), [this](OutfitSet set) { return CanClaim(set); });
}
