/*
 * Exchanges the box just opened when the screen asks for it. Construct ties both methods to the
 * screen's signals, and _lifetime holds the subscriptions. Both methods take the old loot back
 * before they give the new box, within one batch on the saves.
 */
#include "rewards/boxes/opening/LootBoxReplacer.h"

#include "economy/boosters/MBoosters.h"
#include "engine/content/Services.h"
#include "rewards/boxes/ChestReward.h"
#include "rewards/boxes/LootBoxData.h"
#include "rewards/boxes/opening/LootBoxOpener.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "saves/PrefsManager.h"
#include "ui/base/BaseUI.h"

static const ServiceKind<LootBoxReplacer> lootBoxReplacerKind;

void LootBoxReplacer::Construct(const BaseUI& ui) {
    const auto& screen = ui.GetWindow<LootBoxScreen>();
    _lifetime.Add(screen.NeedToReplace.Subscribe([this] { ReplaceLootBox(); }));
    _lifetime.Add(screen.NeedToUpgrade.Subscribe([this] { UpgradeBox(); }));
}

void LootBoxReplacer::ReplaceLootBox() const {
    // The reference is read again after TakeBackLoot, so that call has to leave the last box in
    // place.
    const LootBoxDataToOpen& box = _needs->lootBoxOpener.LastBox();
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->lootBoxOpener.TakeBackLoot();
    ChestReward(1, box.LootBoxData->_lootBoxType, LootBoxSource::ad_reward, box.IsIAP)
        .Replace(_needs->rewardEvents, {});
}

void LootBoxReplacer::UpgradeBox() const {
    BoosterBase& booster = _needs->mBoosters.GetBooster(BoosterType::BoxUpgrader);
    // Checked before anything is taken: without a booster the old loot stays with the player.
    if (booster.Amount() <= 0) return;
    const PrefsManager::Batch together(_needs->prefsManager);
    booster.AddBoosters(-1);
    _needs->lootBoxOpener.TakeBackLoot();
    _needs->lootBoxOpener.AddBoxesToQueue(1);
    NonReactiveChestReward(1, LootBoxType::big, LootBoxSource::booster).Apply(_needs->rewardEvents, {}, {});
}
