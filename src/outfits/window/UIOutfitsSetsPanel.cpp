/*
 * Lists the sets above common rarity and lends each entry the best card for every body part while
 * the page is open. The cards are the same objects that the other pages show: opening the page
 * moves them into the entries, and opening any other page hands them back through the pages
 * controller. A change in the inventory, a set put on or the closing of the upgrade popup gives
 * them back and lends them again, so that the choice stays up to date.
 */
#include "outfits/window/UIOutfitsSetsPanel.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/widgets/ScrollView.h"
#include "outfits/cards/SortStably.h"
#include "outfits/cards/UIOutfitsBlueprintCard.h"
#include "outfits/cards/UIOutfitsLockedCard.h"
#include "outfits/cards/UIOutfitsPagesController.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "outfits/popups/UIOutfitsUpgradePopup.h"
#include "outfits/sets/OutfitSetRewards.h"
#include "outfits/window/UIOutfitsSetsPanelItem.h"

static const ContentKind<UIOutfitsSetsPanel> uIOutfitsSetsPanelKind;

void UIOutfitsSetsPanel::Init() {
    const auto lendAnew = [this](auto...) { // a piece may have come, or another one of equal ones may be the best now
        // Nothing is lent unless this page is the current one. While the upgrade popup has
        // borrowed cards they must stay where they are; its Closed signal runs this again later.
        if (_pagesController->CurrentPage() != PageContentType::Sets || _upgradePopup->HasBorrowedCards()) return;
        OnPageClosed();
        OnPageOpened();
    };
    for (const auto& [set, pieces] : _needs->outfitsConfig._outfitSets) {
        if (_needs->outfitsConfig.GetRarity(set) == OutfitRarity::Common) continue;
        auto& entry = _needs->templates.Instantiate(_panelTemplate, *_panelsParent);
        // Injection comes before Init, which already reads the entry's needs.
        entry.Owner().Inject();
        entry.Init(set, *_borderRect);
        entry.Owner().SetActive(true);
        _lifetime.Add(entry.InfoButtonClicking.Subscribe([this] { _scrollRect->Stop(); }));
        _lifetime.Add(entry.PutOn.Subscribe(lendAnew));
        _panelItems.push_back(&entry);
    }
    _lifetime.Add(_pagesController->PageOpened.Subscribe(
        [this](PageContentType page) { page == PageContentType::Sets ? OnPageOpened() : OnPageClosed(); }));
    _lifetime.Add(_upgradePopup->Closed.Subscribe(lendAnew));
    _lifetime.Add(_needs->mInventory.Items().CountChanged.Subscribe(lendAnew));
}

bool UIOutfitsSetsPanel::ContainsUncollectedSet() const { return _needs->outfitSetRewards.HasUncollectedReward(); }

// What is worn, else the highest level, and of equal ones the last.
UIOutfitsItemCard* UIOutfitsSetsPanel::SelectCard(const std::vector<UIOutfitsItemCard*>& cards, OutfitSet set) {
    UIOutfitsItemCard* selected = nullptr;
    // Pairs compare by their first value and then by the second, so a worn card of level 2 beats
    // an unworn one of level 9: (true, 2) is above (false, 9).
    const auto rank = [](const UIOutfitsItemCard& card) { return std::pair(card.Applied(), card.Level()); };
    for (UIOutfitsItemCard* card : cards)
        if (card->Set() == set && (!selected || rank(*card) >= rank(*selected))) selected = card;
    return selected;
}

void UIOutfitsSetsPanel::OnPageOpened() {
    std::array<std::vector<UIOutfitsItemCard*>, 3> candidates;
    for (std::size_t i = 0; i < candidates.size(); ++i) {
        // The positions 0 to 2 serve as body part values, and the cards reach the entry in the
        // same order.
        const auto part = static_cast<OutfitBodyPart>(i);
        candidates[i] = _pagesController->UnlockedCards().at(part);
        const auto& locked = _pagesController->LockedCards().at(part);
        candidates[i].insert(candidates[i].end(), locked.begin(), locked.end());
    }
    for (UIOutfitsSetsPanelItem* entry : _panelItems) {
        // SelectCard returns null when nothing matches, but UpdateView dereferences every card.
        // Each listed set therefore needs a card, owned or locked, for each of the three parts.
        std::array<UIOutfitsItemCard*, 3> cards{};
        for (std::size_t i = 0; i < cards.size(); ++i) cards[i] = SelectCard(candidates[i], entry->Set());
        entry->UpdateView(cards);
    }
    Sort();
}

void UIOutfitsSetsPanel::OnPageClosed() {
    const auto giveBack = [this](auto byBodyPart, auto add) { // a copy: bringing one back sorts the list
        for (const auto& [part, cards] : byBodyPart)
            for (auto* card : cards) (*_pagesController.*add)(*card);
    };
    // All cards go through their Add method again, lent or not, so there is no need to record
    // which ones were lent.
    giveBack(_pagesController->LockedCards(), &UIOutfitsPagesController::AddLockedCard);
    giveBack(_pagesController->UnlockedCards(), &UIOutfitsPagesController::AddItemCard);
    giveBack(_pagesController->Blueprints(), &UIOutfitsPagesController::AddBlueprintCard);
}

// Whole ones first, the rarest at the top; then those that are easiest to complete.
void UIOutfitsSetsPanel::Sort() {
    // Only the copy is sorted; _panelItems keeps the order in which Init made the entries.
    std::vector<UIOutfitsSetsPanelItem*> sorted = _panelItems;
    // Smaller keys come first. Whole sets of rarity 3 and 2 give (0, -3) and (0, -2), ahead of
    // unfinished ones of rarity 1 and 3 with (1, 1) and (1, 3).
    SortStably(sorted, [](const UIOutfitsSetsPanelItem* entry) {
        const int rarity = static_cast<int>(entry->Rarity());
        return entry->LockedCardsAmount() == 0 ? std::pair(0, -rarity) : std::pair(1, rarity);
    });
    for (std::size_t i = 0; i < sorted.size(); ++i) sorted[i]->Owner().SetPlaceAmongSiblings(i);
}
