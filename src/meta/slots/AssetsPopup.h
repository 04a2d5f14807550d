#pragma once
#include "engine/content/Templates.h"
#include "meta/cards/MetaInventory.h"
#include "ui/elements/InnerPopup.h"

class MPool;
class MetaCardUI;

// The ideas that can be put into a place of the park.
class AssetsPopup : public InnerPopup {
public:
    Ref<Object> _cardsParent;
    TemplateOf<MetaCardUI> _card;
    Ref<Object> _none; // shown where there is nothing to choose

    Signal<> Opened;

    void Open(int slot);
    void LockAllCardsExcept(const MetaCardUI& exception) const;
    const std::vector<MetaCardUI*>& Cards() const { return _cards; }

private:
    void OnClosed() override { _isGoing = true; }
    void Disable() override;
    void OnCardSelected(MetaCard& card);

    friend Container;
    struct Needs {
        MetaInventory& metaInventory;
        MPool& mPool;
    };
    Given<Needs> _needs;
    int _currentSlot = 0;
    bool _isGoing = false;
    std::vector<MetaCardUI*> _cards;
};
BOOST_DESCRIBE_STRUCT(AssetsPopup, (InnerPopup), (_cardsParent, _card, _none))
