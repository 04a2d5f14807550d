#include "progression/quests/kinds/OutfitQuests.h"

#include "outfits/inventory/MInventory.h"
#include "outfits/sets/OutfitSetRewards.h"
#include "park/levels/MGame.h"
#include "rewards/boxes/opening/LootBoxOpener.h"
#include "saves/PrefsManager.h"

static const EntryKind<Quest, OpenLootBoxQuest, CompleteSetQuest, SalvageOutfitQuest, SalvageOutfitQuestOneTime>
    outfitQuests;

void OpenLootBoxQuest::SubscribeToEvents() {
    Follow(_needs->rewardEvents.Of<LootBoxEvents>().LootBoxOpening.Subscribe([this] { IncreaseProgress(); }));
}

void CompleteSetQuest::SubscribeToEvents() {
    Follow(_needs->outfitSetRewards.OutfitSetRewardClaimed.Subscribe([this] { IncreaseProgress(); }));
}

double CompleteSetQuest::LeftToGain() const { return _needs->outfitSetRewards.SetsWithinReach(); }

void SalvageOutfitQuest::SubscribeToEvents() {
    Follow(_needs->mInventory.Salvaged.Subscribe([this](int pieces) { IncreaseProgress(pieces); }));
}

bool SalvageOutfitQuestOneTime::IsFirstTime() const { return !_isOneTime || !_needs->prefsManager.HasKey(PassedKey()); }
void SalvageOutfitQuestOneTime::SetAsPassed() const { _needs->prefsManager.SetInt(PassedKey(), 1); }

void SalvageOutfitQuestOneTime::OnConstruct() {
    _leaving.Add(_needs->mGame.LevelUpped.Subscribe([this] { SetAsPassed(); }));
}
