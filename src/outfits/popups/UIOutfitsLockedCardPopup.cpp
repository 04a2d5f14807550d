#include "outfits/popups/UIOutfitsLockedCardPopup.h"

#include "engine/content/ContentKind.h"
#include "outfits/items/OutfitsConfig.h"
#include "outfits/popups/BuffsDescriptionSetter.h"

static const ContentKind<UIOutfitsLockedCardPopup> uIOutfitsLockedCardPopupKind;

void UIOutfitsLockedCardPopup::Wake() {
    OutfitPopupBase::Wake();
    _shop.Add(_shopButton->Clicked.Subscribe([this] { ShopWanted.Raise(); }));
}

void UIOutfitsLockedCardPopup::Open(const OutfitItemConfig& config, bool showSource, bool showShopButton) {
    _shopButton->Owner().SetActive(showShopButton);
    ShowPiece(config);
    BuffsDescriptionSetter::SetBuffsDescriptions(_buffsLabels, *_allProfitLabel, config,
                                                 _needs->outfitsConfig.UpgradesConfig(), _needs->texts);
    _source->Owner().SetActive(showSource);
    _source->SetTerm(config.EventItem ? "FoundInEvents" : "FoundInBoxes");
    OutfitPopupBase::Open();
}
