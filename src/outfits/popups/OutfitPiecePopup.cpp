#include "outfits/popups/OutfitPiecePopup.h"

#include "engine/content/ContentKind.h"
#include "outfits/items/OutfitItem.h"

static const ContentKind<OutfitPiecePopup> outfitPiecePopupKind;

void OutfitPiecePopup::Show(const Item& item) {
    SetItem(item);
    Open();
}

void OutfitPiecePopup::OnClosed() {
    CardPopupBase::OnClosed();
    Left.Raise(ShownItem()->BodyPart());
}
