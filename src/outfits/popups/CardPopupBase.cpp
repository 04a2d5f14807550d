/*
 * Fills a popup with one owned item, then lets derived popups refresh just its level texts or its
 * bar when the item changes. Both refreshes read the stored item, so SetItem has to come before
 * them, with an item that isn't null. The item stays stored after closing, while the subscriptions
 * are dropped.
 */
#include "outfits/popups/CardPopupBase.h"

#include "core/texts/Texts.h"
#include "engine/scene/Object.h"
#include "outfits/items/OutfitsConfig.h"
#include "outfits/popups/BuffsDescriptionSetter.h"
#include "outfits/popups/OutfitLevelPreview.h"

void CardPopupBase::SetItem(const Item& item) {
    _item = item;
    // Subscriptions made for the item shown before must not go on updating this popup.
    OnCloseDisposables.Clear();
    ShowPiece(item->Config);
    if (_legendaryView) _legendaryView->SetActive(item->Rarity() == OutfitRarity::Legendary);
    BuffsDescriptionSetter::SetBuffsDescriptions(_buffsLabels, *_allProfitLabel, *item,
                                                 _needs->outfitsConfig.UpgradesConfig(), _needs->texts, _isGuestStars);
    UpdateLevelTexts();
    UpdateProgressBar();
}

void CardPopupBase::UpdateLevelTexts() const {
    _levelLabel->SetText(_needs->texts.Get("Level {0}", _item->Data.Level.Get()));
    // The other buffs' labels aren't touched here; only SetItem writes them.
    BuffsDescriptionSetter::SetAllProfit(*_allProfitLabel, *_item, _needs->outfitsConfig.UpgradesConfig());
}

void CardPopupBase::UpdateProgressBar() const {
    _progressBarFilling->_fill = OutfitLevelPreview::ShownProgress(_needs->outfitsConfig, *_item);
    if (_progressLabel)
        _progressLabel->SetText(OutfitLevelPreview::ProgressText(
            _needs->outfitsConfig, _item->Rarity(), {_item->Data.Level.Get(), _item->Data.Experience.Get()}));
}
