#include "progression/quests/kinds/OutfitQuests.h"

#include <algorithm>

#include "outfits/inventory/MInventory.h"
#include "outfits/sets/OutfitSetRewards.h"
#include "park/levels/MGame.h"
#include "progression/quests/MLevelQuest.h"
#include "rewards/boxes/opening/LootBoxOpener.h"
#include "rewards/outfits/OutfitReward.h"
#include "saves/PrefsManager.h"

static const EntryKind<Quest, OpenLootBoxQuest, CompleteSetQuest, SalvageOutfitQuest, SalvageOutfitQuestOneTime>
    outfitQuests;

void OpenLootBoxQuest::SubscribeToEvents() {
    Follow(_needs->rewardEvents.Of<LootBoxEvents>().LootBoxOpening.Subscribe([this] { IncreaseProgress(); }));
}

void CompleteSetQuest::SubscribeToEvents() {
    Follow(_needs->outfitSetRewards.OutfitSetRewardClaimed.Subscribe([this] { IncreaseProgress(); }));
}

// What only luck completes may take weeks.
double CompleteSetQuest::LeftToGain() const {
    const OutfitSetRewards& sets = _needs->outfitSetRewards;
    const auto helps = [&sets](const auto& quest) {
        const auto* piece = dynamic_cast<const OutfitReward*>(&quest->Reward());
        return piece && !quest->WasRewardGot() && sets.IsMissing(piece->_config.Set, piece->_config.BodyPart);
    };
    const bool isWithinReach =
        sets.HasUncollectedReward() || std::ranges::any_of(_needs->mLevelQuest.CurrentQuests(), helps);
    return isWithinReach ? FloatQuest::LeftToGain() : 0;
}

void SalvageOutfitQuest::SubscribeToEvents() {
    Follow(_needs->mInventory.Salvaged.Subscribe([this](int pieces) { IncreaseProgress(pieces); }));
}

bool SalvageOutfitQuestOneTime::IsFirstTime() const { return !_isOneTime || !_needs->prefsManager.HasKey(PassedKey()); }
void SalvageOutfitQuestOneTime::SetAsPassed() const { _needs->prefsManager.SetInt(PassedKey(), 1); }

void SalvageOutfitQuestOneTime::OnConstruct() {
    _leaving.Add(_needs->mGame.LevelUpped.Subscribe([this] { SetAsPassed(); }));
}
