/*
 * Lists the cards that fit one slot as pooled views and turns a choice into a change of the
 * inventory. Open builds the list anew for its slot; OnCardSelected puts the chosen card in, or
 * takes it out if it is there already, and closes the popup.
 */
#include "meta/slots/AssetsPopup.h"

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "meta/deck/MetaCardUI.h"

static const ContentKind<AssetsPopup> assetsPopupKind;

void AssetsPopup::Open(int slot) {
    Disable();
    _currentSlot = slot;
    _isGoing = false;
    for (const MetaInventory::Card& card : _needs->metaInventory.SortedCards()) {
        const int taken = card->AssignedSlot.Get();
        // For slot 2, cards with 0 or 2 are listed, and one that sits in slot 3 is left out.
        if (taken > 0 && taken != slot) continue;
        MetaCardUI& view = _needs->mPool.Get(_card, {.parent = _cardsParent.Get(), .localScale = Vec3(1)});
        view.Owner().SetPlaceAmongSiblings(_cardsParent->Children().size() - 1);
        view.Init(card, [this](const MetaInventory::Card& chosen) { OnCardSelected(*chosen); });
        view.SwitchInteractableTo(true);
        view._takeOut->SetActive(taken == slot);
        _cards.push_back(&view);
    }
    _none->SetActive(_cards.empty());
    InnerPopup::Open();
    Opened.Raise();
}

void AssetsPopup::Disable() {
    // The exchange empties _cards first, so a second call finds nothing and no view goes back to
    // the pool twice.
    for (MetaCardUI* view : std::exchange(_cards, {})) view->ReturnToPool();
}

void AssetsPopup::OnCardSelected(MetaCard& card) {
    // OnClosed sets this and Open clears it, so a further choice in between changes nothing.
    if (_isGoing) return;
    if (card.AssignedSlot.Get() == _currentSlot)
        _needs->metaInventory.TakeOutOfSlot(card);
    else
        _needs->metaInventory.PutIntoSlot(card, _currentSlot);
    isExitLocked = false;
    Close();
}

void AssetsPopup::LockAllCardsExcept(const MetaCardUI& exception) const {
    for (const MetaCardUI* view : _cards) view->SwitchInteractableTo(view == &exception);
}
