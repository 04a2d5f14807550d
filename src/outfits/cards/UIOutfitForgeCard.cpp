/*
 * Shows one place in a plan's list of pieces. Init fills it and SetEmpty blanks it; either may
 * follow the other on the same card, so both set colours, frame, completed image and preview anew.
 * A click is passed on as CardPressed.
 */
#include "outfits/cards/UIOutfitForgeCard.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Panel.h"
#include "outfits/items/OutfitItemConfig.h"
#include "ui/elements/RarityFrame.h"

static const ContentKind<UIOutfitForgeCard> uIOutfitForgeCardKind;

void UIOutfitForgeCard::Wake() {
    _lifetime.Add(_button->Clicked.Subscribe([this] { CardPressed.Raise(); }));
}

void UIOutfitForgeCard::SetColors(Color back, Color front) const {
    _backImage->_color = back;
    _frontImage->_color = front;
}

void UIOutfitForgeCard::Init(const OutfitItemConfig& config, bool finished) {
    // Both maps need an entry for the rarity, as at() throws without one.
    Color back = _outColors.at(config.Rarity), front = _inColors.at(config.Rarity);
    // The alpha from the maps is overwritten: by default 0.5 for a finished piece, otherwise 1.
    back.a = front.a = finished ? _completedAlpha : 1;
    SetColors(back, front);
    _frame->Show(static_cast<int>(config.Rarity));
    _completedImage->SetActive(finished);
    _preview->Owner().SetActive(true);
    _preview->SetModel(config.Icon.name);
}

void UIOutfitForgeCard::SetEmpty() {
    SetColors(_emptyOutColor, _emptyInColor);
    _frame->Show(0);
    _completedImage->SetActive(false);
    _preview->Owner().SetActive(false);
}
