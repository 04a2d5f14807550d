/*
 * Declares the page that shows whole sets by borrowing cards from the pages controller, with one
 * lasting entry for each set, made in Init and refilled at each opening.
 */
#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "engine/reactive/Subscription.h"
#include "outfits/cards/OutfitSetsPage.h"
#include "outfits/items/OutfitSet.h"

class MInventory;
class OutfitsConfig;
class Rect;
class ScrollView;
class UIOutfitsItemCard;
class UIOutfitsPagesController;
class UIOutfitsSetsPanelItem;
class UIOutfitsUpgradePopup;

// The page of the sets. While it is open it borrows the cards of their pieces from the other pages.
class UIOutfitsSetsPanel : public OutfitSetsPage {
public:
    Ref<UIOutfitsPagesController> _pagesController;
    TemplateOf<UIOutfitsSetsPanelItem> _panelTemplate;
    Ref<Object> _panelsParent;
    Ref<UIOutfitsUpgradePopup> _upgradePopup;
    Ref<Rect> _borderRect; // keeps the list of buffs inside
    Ref<ScrollView> _scrollRect;

    void Init() override;
    bool ContainsUncollectedSet() const override;
    const std::vector<UIOutfitsSetsPanelItem*>& Items() const { return _panelItems; }

private:
    void OnPageOpened();
    // Runs when any other page opens, and also as the first half of lending anew.
    void OnPageClosed();
    void Sort();
    // Returns null if no card belongs to the set.
    static UIOutfitsItemCard* SelectCard(const std::vector<UIOutfitsItemCard*>& cards, OutfitSet set);

    friend Container;
    struct Needs {
        const MInventory& mInventory;
        const OutfitsConfig& outfitsConfig;
        const OutfitSetRewards& outfitSetRewards;
        Templates& templates;
    };
    Given<Needs> _needs;
    // Plain pointers to the entries instantiated under _panelsParent. Init fills the list once;
    // opening the page uses it for lending and sorting.
    std::vector<UIOutfitsSetsPanelItem*> _panelItems;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(UIOutfitsSetsPanel, (),
                      (_pagesController, _panelTemplate, _panelsParent, _upgradePopup, _borderRect, _scrollRect))
