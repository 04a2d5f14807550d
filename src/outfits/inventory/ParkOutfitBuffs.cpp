/*
 * Adds the buffs of worn pieces to the park's shared totals and tells the income list which lines
 * appear and go. Taking off works out the amount again from the piece's present level, so a level
 * that changes while the piece is worn has to pass through Upgrade, or a remainder stays in the
 * totals. The bonus of a whole set is remembered as a number instead.
 */
#include "outfits/inventory/ParkOutfitBuffs.h"

#include "outfits/buffs/OutfitBuffStats.h"
#include "outfits/inventory/OutfitBoostSource.h"
#include "outfits/items/OutfitItem.h"
#include "outfits/items/OutfitsConfig.h"

void ParkOutfitBuffs::PutOn(const Item& item) {
    const OutfitsUpgradesConfig& upgrades = _needs.outfitsConfig.UpgradesConfig();
    for (const auto& buff : item->Config.Buffs)
        buff->ApplyToPark(_needs.outfitBuffStats, buff->Fraction(item->Data.Level.Get(), upgrades, item->Rarity()));

    const AllProfitBuff* profit = item->Config.GetAllProfitBuff();
    if (!profit) return;
    // Reads the level at each call, so the listed line follows an upgrade without being registered
    // again. The raw pointer holds because the source that keeps this function also shares the
    // item.
    const auto percentage = [profit, &upgrades, of = item.get()] {
        return static_cast<float>(profit->GetCurrentPercentage(of->Data.Level.Get(), upgrades, of->Rarity()));
    };
    const auto source = std::make_shared<OutfitBoostSource>(item, item->Icon().name, percentage, false);
    // One line per body part: the former piece has to be taken off first, or its line is replaced
    // without being disposed of.
    _listed[item->BodyPart()] = source;
    _needs.list.BoostSourceRegistered.Raise(source);
}

void ParkOutfitBuffs::TakeOff(const OutfitItem& item) {
    for (const auto& buff : item.Config.Buffs)
        buff->ApplyToPark(_needs.outfitBuffStats,
                          -buff->Fraction(item.Data.Level.Get(), _needs.outfitsConfig.UpgradesConfig(), item.Rarity()));
    // The node is empty when the piece had no profit buff and so was not listed.
    const auto listed = _listed.extract(item.BodyPart());
    if (listed) _needs.list.BoostSourceDisposed.Raise(listed.mapped());
}

void ParkOutfitBuffs::Upgrade(const OutfitItem& item, const BuffActivationParameters& levels) const {
    for (const auto& buff : item.Config.Buffs) {
        const auto at = [&](int level) {
            return buff->Fraction(level, _needs.outfitsConfig.UpgradesConfig(), item.Rarity());
        };
        // Percents are whole, so a level may change nothing. From 12% to 15% the total gets -0.12,
        // then +0.15.
        if (at(levels.OldItemLevel) == at(levels.NewItemLevel)) continue;
        buff->ApplyToPark(_needs.outfitBuffStats, -at(levels.OldItemLevel));
        buff->ApplyToPark(_needs.outfitBuffStats, at(levels.NewItemLevel));
    }
}

void ParkOutfitBuffs::AddCompletedSetBuff(const std::vector<Item>& worn) {
    const float percentage = _needs.outfitsConfig.GetPercentsByCompletedSet(worn);
    // Past this point there are at least three worn pieces, so front() is valid below.
    if (percentage <= 0) return;
    _completedSetBuff = percentage / 100;
    _needs.outfitBuffStats.AllProfitMultiplier.Set(_needs.outfitBuffStats.AllProfitMultiplier.Get() +
                                                   _completedSetBuff);
    _listedSet = std::make_shared<OutfitBoostSource>(
        worn.front(), _needs.outfitsConfig.GetSetPreview(worn.front()->Set()).name, [percentage] { return percentage; },
        true);
    _needs.list.BoostSourceRegistered.Raise(_listedSet);
}

void ParkOutfitBuffs::RemoveCompletedSetBuff() {
    // The exchange leaves 0 behind, so a call without a set bonus, or a second one, subtracts
    // nothing.
    _needs.outfitBuffStats.AllProfitMultiplier.Set(_needs.outfitBuffStats.AllProfitMultiplier.Get() -
                                                   std::exchange(_completedSetBuff, 0.0f));
    if (_listedSet) _needs.list.BoostSourceDisposed.Raise(std::exchange(_listedSet, nullptr));
}
