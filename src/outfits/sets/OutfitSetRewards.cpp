#include "outfits/sets/OutfitSetRewards.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "analytics/events/OutfitEvents.h"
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

bool OutfitSetRewards::Owns(OutfitSet set, OutfitBodyPart part) const {
    return std::ranges::any_of(_needs->mInventory.Items(),
                               [=](const auto& item) { return item->Set() == set && item->BodyPart() == part; });
}

bool OutfitSetRewards::IsMissing(OutfitSet set, OutfitBodyPart part) const { return IsOpen(set) && !Owns(set, part); }

bool OutfitSetRewards::CanClaim(OutfitSet set) const {
    using enum OutfitBodyPart;
    return IsOpen(set) && Owns(set, Head) && Owns(set, Body) && Owns(set, Legs);
}

void OutfitSetRewards::Claim(OutfitSet set, const Object* from) {
    if (!CanClaim(set)) return;
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->mInventory.GrantedSets.Add(set);
    const OutfitRarity rarity = _needs->outfitsConfig.GetItem(set, OutfitBodyPart::Head).Rarity;
    _needs->outfitsConfig.GetSetReward(rarity).Give(_needs->rewardEvents, from, {});
    _needs->outfitEvents.OnSetInteraction("collected", boost::describe::enum_to_string(set, ""));
    OutfitSetRewardClaimed.Raise();
}

bool OutfitSetRewards::HasUncollectedReward() const {
    return std::ranges::any_of(_needs->outfitsConfig.Sets(), [this](OutfitSet set) { return CanClaim(set); });
}
