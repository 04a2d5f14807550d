/*
 * Declares the deck window with the views it shows and the locks that lessons put on it. The views
 * belong to the pool and are borrowed from OnOpened to OnClosed, so a pointer from Cards() mustn't
 * be kept past closing.
 */
#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "meta/cards/MetaInventory.h"
#include "ui/base/IMovablePointOwner.h"
#include "ui/base/Window.h"

class CanvasGroup;
class CardPreviewPopup;
class MPool;
class MetaCardLockedUI;
class MetaCardUI;
class PooledBehaviour;
class Rect;
class ScrollView;

// The deck: all ideas that the player has, those at work in front, and the shadows of those still to find.
class MetaInventoryScreen : public Window, public IMovablePointOwner {
public:
    using Super = Window;
    Ref<ScrollView> _scroll;
    TemplateOf<MetaCardUI> _card;
    TemplateOf<MetaCardLockedUI> _lockedCard;
    Ref<Object> _cardsParent, _lockedCardsParent;
    Ref<Object> _lockedHeading;
    Ref<CardPreviewPopup> _cardPreviewPopup;
    Ref<Rect> _movablePoint, _closeButtonRect;

    // Until this is raised the cards are still changing size, so wait for it before measuring one.
    Signal<> AnimationEnded;

    const std::vector<MetaCardUI*>& Cards() const { return _cards; }
    ScrollView& Scroll() const { return *_scroll; }
    CardPreviewPopup& PreviewPopup() const { return *_cardPreviewPopup; }
    const Rect& CloseButtonRect() const { return *_closeButtonRect; }
    Rect& MovablePoint() override { return *_movablePoint; }

    void SetExitLocked(bool isLocked); // by a lesson; the cross isn't there meanwhile
    // Asks once for each owned card on show and sets it either way: a false unlocks a card that
    // was locked before.
    void LockCardsIf(const std::function<bool(const MetaCard&)>& isLocked) const; // in a lesson they don't open
    void CloseByButton() override;
    WindowType _windowType() const override { return {"MetaInventoryScreen"}; }

private:
    void OnOpened() override;
    void OnClosed() override;
    void FadeIn() override;

    friend Container;
    struct Needs {
        const MetaInventory& metaInventory;
        MPool& mPool;
    };
    Given<Needs> _needs;
    std::vector<MetaCardUI*> _cards;
    std::vector<MetaCardLockedUI*> _lockedCards;
    // Back to false at each opening, so a lesson has to lock after the window has opened.
    bool _isExitLocked = false;
};
BOOST_DESCRIBE_STRUCT(MetaInventoryScreen, (),
                      (_scroll, _card, _lockedCard, _cardsParent, _lockedCardsParent, _lockedHeading, _cardPreviewPopup,
                       _movablePoint, _closeButtonRect))
