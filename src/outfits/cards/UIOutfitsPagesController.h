#pragma once
#include <map>
#include <vector>

#include "engine/motion/Ease.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"
#include "outfits/items/OutfitBodyPart.h"

class Button;
class Graphic;
class ItemBlueprint;
class OutfitItem;
class OutfitSetsPage;
class Rect;
class ScrollView;
class Tweens;
class UIOutfitCardBase;
class UIOutfitsBlueprintCard;
class UIOutfitsItemCard;
class UIOutfitsLockedCard;

enum class PageContentType { HeadItems = 0, BodyItems = 1, LegsItems = 2, Sets = 3 };
BOOST_DESCRIBE_ENUM(PageContentType, HeadItems, BodyItems, LegsItems, Sets)

// A tab and its page.
struct PageButton {
    PageContentType ContentType = PageContentType::HeadItems;
    Ref<Rect> Page;
    Ref<Object> LockedLabel; // over the pieces that the player doesn't own; the page of the sets has none of these
    Ref<Object> LockedContentParent, UnlockedContentParent;
    Ref<::Button> Button;
    Ref<Graphic> Image; // its colour tells whether the tab is the current one
    Ref<Object> RedMarker;

    std::shared_ptr<Reactive<bool>> Viewed = std::make_shared<Reactive<bool>>(true); // nothing new there
};
BOOST_DESCRIBE_STRUCT(PageButton, (),
                      (ContentType, Page, LockedLabel, LockedContentParent, UnlockedContentParent, Button, Image,
                       RedMarker))

// The tabs of the outfits window, and every card on their pages: what is worn first, then plans, then the rarest.
// Others borrow cards, and bring them back with the method that first added them.
class UIOutfitsPagesController : public Component {
public:
    template <class Card>
    using Cards = std::map<OutfitBodyPart, std::vector<Card*>>;

    Ref<ScrollView> _scrollRect;
    Ref<OutfitSetsPage> _setsPanel;
    float _unselectedWidth = 240, _selectedWidth = 360; // units
    Color _unselectedColor{1}, _selectedColor{1};
    std::vector<PageButton> _pageButtons; // the first one is open when the window opens
    float _time = 0.1f;                   // seconds in which a tab that is left shrinks
    BezierEase _ease = BezierEase::OutSine;

    Signal<PageContentType> PageOpened;

    void Init();     // once
    void OnOpened(); // with the window
    void OnClosed();
    void OnDestroy() override { _setsPanel = nullptr; }

    void SelectPage(PageButton& button);
    void ForceOpenPage(OutfitBodyPart bodyPart);
    PageContentType CurrentPage() const { return _selected->ContentType; }
    PageButton& DefaultPageButton() { return _pageButtons.front(); }
    std::vector<PageButton>& PageButtons() { return _pageButtons; }
    static PageContentType GetPageContentType(OutfitBodyPart bodyPart);

    const Cards<UIOutfitsLockedCard>& LockedCards() const { return _lockedCards; }
    const Cards<UIOutfitsItemCard>& UnlockedCards() const { return _unlockedCards; }
    const Cards<UIOutfitsBlueprintCard>& Blueprints() const { return _blueprints; }

    void AddLockedCards(const std::vector<UIOutfitsLockedCard*>& lockedCards);
    void AddLockedCard(UIOutfitsLockedCard& card);
    void AddItemCard(UIOutfitsItemCard& card);
    void AddBlueprintCard(UIOutfitsBlueprintCard& card);
    UIOutfitsItemCard* TryRemoveItem(const OutfitItem& item); // the caller disposes of it
    UIOutfitsBlueprintCard* TryRemoveBlueprint(const ItemBlueprint& blueprint);
    void ApplyItem(const OutfitItem& item);
    void RemoveAppliedItem(const OutfitItem& item);

    bool ContainsUnviewedElement(PageContentType contentType) const;
    bool ContainsUncollectedReward() const;

    void LockAllPagesForTutorial();
    void UnlockCardForTutorial(const OutfitItem& item);
    void LockPagesButtons();
    void UnlockPagesButton(OutfitBodyPart bodyPart);
    void UnlockAfterTutorial();

private:
    PageButton& PageOf(PageContentType contentType);
    PageButton& PageOf(OutfitBodyPart bodyPart) { return PageOf(GetPageContentType(bodyPart)); }
    UIOutfitsItemCard* CardOf(const OutfitItem& item) const;
    void SelectStartPage();
    void AnimateTab(PageButton& button, bool isSelected);
    void AnimateRedMarker(const PageButton& button, bool viewed);
    void CheckForLockedCard(const UIOutfitsItemCard& card);
    void Sort(OutfitBodyPart bodyPart);
    void UpdateLockedLabels();
    bool HasNews(const PageButton& button) const;
    void UpdateRedMarkersOnItemAdd();
    void UpdateRedMarkerOf(OutfitBodyPart bodyPart);
    void SwitchCards(bool canBeUsed) const;

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Cards<UIOutfitsLockedCard> _lockedCards;
    Cards<UIOutfitsItemCard> _unlockedCards;
    Cards<UIOutfitsBlueprintCard> _blueprints;
    PageButton* _selected = nullptr;
    Subscriptions _lifetimeDisposables; // while the window is open
};
BOOST_DESCRIBE_STRUCT(UIOutfitsPagesController, (),
                      (_scrollRect, _setsPanel, _unselectedWidth, _selectedWidth, _unselectedColor, _selectedColor,
                       _pageButtons, _time, _ease))
