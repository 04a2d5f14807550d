/*
 * Connects the inventory to the park-wide buffs: it first applies what is worn already, then
 * follows pieces put on, taken off and upgraded.
 */
#include "outfits/inventory/WornBuffs.h"

#include "engine/content/Services.h"
#include "outfits/inventory/MInventory.h"

static const ServiceKind<WornBuffs> wornBuffsKind;

void WornBuffs::Construct(MInventory& mInventory) {
    // Has to exist before the subscriptions, whose handlers use it without a check.
    _buffs.emplace(ParkOutfitBuffs::Needs{_needs->outfitsConfig, _needs->outfitBuffStats, _needs->mIncomeBoostSources});
    for (const auto& item : mInventory.WornItems()) _buffs->PutOn(item);
    _buffs->AddCompletedSetBuff(mInventory.WornItems());
    _lifetime.Add(mInventory.AppliedItems().Added.Subscribe([this, &mInventory](OutfitBodyPart, const auto& item) {
        _buffs->PutOn(item);
        _buffs->AddCompletedSetBuff(mInventory.WornItems());
    }));
    _lifetime.Add(mInventory.AppliedItems().Removed.Subscribe([this](OutfitBodyPart, const auto& item) {
        _buffs->TakeOff(*item);
        // Any piece taken off breaks a whole set. Without a set bonus this changes nothing.
        _buffs->RemoveCompletedSetBuff();
    }));
    _lifetime.Add(mInventory.AppliedItemBuffUpgraded.Subscribe(
        [this](const auto& item, const BuffActivationParameters& levels) { _buffs->Upgrade(*item, levels); }));
}
