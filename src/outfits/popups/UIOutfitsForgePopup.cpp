#include "outfits/popups/UIOutfitsForgePopup.h"

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "outfits/cards/UIOutfitForgeCard.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/popups/UIOutfitsLockedCardPopup.h"

static const ContentKind<UIOutfitsForgePopup> uIOutfitsForgePopupKind;

void UIOutfitsForgePopup::Open(const std::shared_ptr<ItemBlueprint>& blueprint) {
    _blueprint = blueprint;
    _openedDisposable.Clear();
    ShowPiece(*blueprint->Config.ResultItem);
    ShowRecipe();
    _openedDisposable.Add(_needs->mInventory.Items().CountChanged.Subscribe([this](int) { ShowRecipe(); }));
    for (std::size_t i = 0; i < blueprint->Config.Recipe.size(); ++i)
        _openedDisposable.Add(_forgeCards[i]->CardPressed.Subscribe(
            [this, i] { _lockedCardPopup->Open(*_blueprint->Config.Recipe[i], false, false); }));
    _openedDisposable.Add(_forgeButton->Clicked.Subscribe([this] { Forge(); }));
    _openedDisposable.Add(_infoButton->Clicked.Subscribe(
        [this] { _lockedCardPopup->Open(*_blueprint->Config.ResultItem, false, false); }));
    OutfitPopupBase::Open();
}

void UIOutfitsForgePopup::ShowRecipe() {
    const auto& recipe = _blueprint->Config.Recipe;
    std::vector<MInventory::Item> left = _needs->mInventory.Items().Items(); // each copy counts once
    int owned = 0;
    for (std::size_t i = 0; i < _forgeCards.size(); ++i) {
        UIOutfitForgeCard& card = *_forgeCards[i];
        if (i >= recipe.size()) {
            card.SetEmpty();
            continue;
        }
        const OutfitItemConfig& piece = *recipe[i];
        const auto copy =
            std::ranges::find_if(left, [&](const MInventory::Item& item) { return &item->Config == &piece; });
        card.Init(piece, copy != left.end());
        if (copy != left.end()) {
            left.erase(copy);
            ++owned;
        }
    }
    const bool canForge = _needs->mInventory.CanForge(_blueprint->Config);
    const bool usesWorn = std::ranges::any_of(_needs->mInventory.UsedToForge(_blueprint->Config),
                                              [](const MInventory::Item& item) { return item->Data.Applied; });
    _forgeButton->SetInteractable(canForge);
    _takes->SetText(canForge ? _needs->texts.Get(usesWorn ? "ForgeTakesWorn" : "ForgeNeeds")
                             : _needs->texts.Get("ForgeLacks", owned, recipe.size()));
}

void UIOutfitsForgePopup::Forge() {
    Close();
    _needs->mInventory.ForgeItem(_blueprint);
}
