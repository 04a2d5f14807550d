/*
 * Puts on, for each body part, the piece whose profit buff pays most, and can use up one unworn
 * piece to upgrade the worn one of the same part. Both do nothing until some item has been
 * upgraded once, and both ask the inventory afresh at each call.
 */
#include "app/player/SensibleDresser.h"

#include <algorithm>
#include <tuple>

#include "engine/scene/Scene.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"

SensibleDresser::SensibleDresser(Scene& park)
    : _outfits(park.container.Get<MInventory>()), _config(park.container.Get<OutfitsConfig>()) {}

int SensibleDresser::Pays(const OutfitItem& piece) const {
    const AllProfitBuff* profit = piece.Config.GetAllProfitBuff();
    return profit ? profit->GetCurrentPercentage(piece.Data.Level.Get(), _config.UpgradesConfig(), piece.Rarity()) : 0;
}

void SensibleDresser::Dress() const {
    if (!_outfits.IsItemUpgradedOnce()) return; // nobody has shown yet how
    for (const auto& piece : _outfits.Items()) {
        const auto* worn = _outfits.AppliedItems().Find(piece->BodyPart());
        // Only a higher percentage wins: with 10 worn, another 10 changes nothing and 12 replaces
        // it.
        if (!worn || Pays(*piece) > Pays(**worn)) _outfits.ApplyItem(piece);
    }
}

void SensibleDresser::Salvage() const {
    if (!_outfits.IsItemUpgradedOnce()) return;
    const auto missed = [this](const MInventory::Item& piece) { // first those that are there twice
        const bool isLast =
            std::ranges::count(_outfits.Items(), &piece->Config, [](const auto& other) { return &other->Config; }) == 1;
        // Tuples compare from the left and false comes before true, so any duplicate goes before a
        // single piece, whatever its rarity; then the lower rarity and the lesser experience
        // decide.
        return std::tuple(isLast, piece->Rarity(), piece->Data.Experience.Get());
    };
    MInventory::Item spare;
    for (const auto& piece : _outfits.Items())
        if (!piece->Data.Applied && _outfits.AppliedItems().Find(piece->BodyPart()) &&
            (!spare || missed(piece) < missed(spare)))
            spare = piece;
    if (spare) _outfits.UpgradeItem(MInventory::Item(*_outfits.AppliedItems().Find(spare->BodyPart())), {spare});
}
