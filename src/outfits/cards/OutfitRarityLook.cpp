/*
 * Paints a rarity: the ground in the config's colour, the frame by the enum's number, the stars by
 * their place among the children.
 */
#include "outfits/cards/OutfitRarityLook.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Panel.h"
#include "outfits/items/OutfitsConfig.h"
#include "ui/elements/RarityFrame.h"

static const ContentKind<OutfitRarityLook> outfitRarityLookKind;

void OutfitRarityLook::Wake() {
    if (_fixedRarity) Show(*_fixedRarity);
}

void OutfitRarityLook::Show(OutfitRarity rarity) {
    _ground->_color = _needs->outfitsConfig.GetGroundByRarity(rarity);
    if (_frame) _frame->Show(static_cast<int>(rarity));
    int place = 0;
    // Places count from 0: a rarity of value 2 lights places 0, 1 and 2, so three stars.
    for (const auto& star : _stars->Children()) star->SetActive(place++ <= static_cast<int>(rarity));
}
