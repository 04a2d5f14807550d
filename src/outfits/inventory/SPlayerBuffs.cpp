/*
 * Adds the buffs of worn pieces to the worker of each registered player and takes them off by the
 * same sum with the opposite sign. A player who registers gets all that is worn at once; after
 * that, inventory events bring single pieces to all registered players.
 */
#include "outfits/inventory/SPlayerBuffs.h"

#include "engine/content/ContentKind.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "park/employees/OutfitBuffInfluenceInfo.h"

static const ContentKind<SPlayerBuffs> sPlayerBuffsKind;

Task<> SPlayerBuffs::OnSystemEnable() {
    const auto follow = [this](float direction) {
        return [this, direction](OutfitBodyPart, const MInventory::Item& item) {
            for (const PlayerInfo* player : Players) ApplyItemBuffs(*item, *player, direction);
        };
    };
    LifetimeDisposables.Add(_needs->mInventory.AppliedItems().Added.Subscribe(follow(1)));
    LifetimeDisposables.Add(_needs->mInventory.AppliedItems().Removed.Subscribe(follow(-1)));
    co_return;
}

// The same worker comes back when its park was only out of sight.
void SPlayerBuffs::OnSystemDisable() {
    while (!Players.empty()) OnInfoRemoved(*Players.back());
}

void SPlayerBuffs::OnInfoRegistered(PlayerInfo& player) {
    for (const MInventory::Item& item : _needs->mInventory.WornItems()) ApplyItemBuffs(*item, player, 1);
    Players.push_back(&player);
}

void SPlayerBuffs::OnInfoRemoved(PlayerInfo& player) {
    // Disabling the system removes players as well, so a later removal of the same one finds
    // nothing here. Without this check its buffs would be subtracted twice.
    if (std::erase(Players, &player) == 0) return;
    for (const MInventory::Item& item : _needs->mInventory.WornItems()) ApplyItemBuffs(*item, player, -1);
}

// The direction is 1 or -1: a buff of 20% gives 0.2 or -0.2. Buffs for the whole park do nothing
// here, as they leave ApplyToWearer empty.
void SPlayerBuffs::ApplyItemBuffs(const OutfitItem& item, const PlayerInfo& player, float direction) const {
    for (const auto& buff : item.Config.Buffs)
        buff->ApplyToWearer(
            *player.EmployeeInfo->OutfitBuffInfluenceInfo,
            direction * buff->Fraction(item.Data.Level.Get(), _needs->outfitsConfig.UpgradesConfig(), item.Rarity()));
}
