/*
 * Fills a reward's card with its picture, name and rarity look, and runs the tilt and the light
 * only while it is held up.
 */
#include "outfits/cards3d/OutfitsItemCard3D.h"

#include <boost/describe/enum_to_string.hpp>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "outfits/cards/OutfitRarityLook.h"
#include "outfits/items/ILootBoxReward.h"
#include "outfits/items/OutfitsConfig.h"
#include "ui/elements/Parallax.h"

static const ContentKind<OutfitsItemCard3D> outfitsItemCard3DKind;

void OutfitsItemCard3D::Init(const ILootBoxReward& item) {
    // Only the address is kept, so the reward has to outlive the card.
    _item = &item;
    // Injection has to come before the rarity colour below, which is read through _needs.
    Owner().Inject(); // it is shown later
    _background->Show(item.Rarity());
    _preview->SetModel(item.Icon().name);
    _nameLabel->SetTerm(item.SetPartID());
    _rarityLabel->SetText(boost::describe::enum_to_string(item.Rarity(), ""));
    _rarityLabel->_color = _needs->outfitsConfig.GetColorByRarity(item.Rarity());
}

Rect& OutfitsItemCard3D::MainRectTf() { return *Owner().Find<Rect>(); }
void OutfitsItemCard3D::Clear() { Owner().Destroy(); }

void OutfitsItemCard3D::HoldUp(bool isHeld) {
    _parallax->SetEnabled(isHeld);
    _blink->SetActive(isHeld);
}
