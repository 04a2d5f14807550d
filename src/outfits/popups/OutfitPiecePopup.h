#pragma once
#include "outfits/items/OutfitBodyPart.h"
#include "outfits/popups/CardPopupBase.h"

// A piece that somebody else wears: only to be looked at.
class OutfitPiecePopup : public CardPopupBase {
public:
    using Super = CardPopupBase;

    Signal<OutfitBodyPart> Left; // the player has seen it
    void Show(const Item& item);

private:
    void OnClosed() override;
};
BOOST_DESCRIBE_STRUCT(OutfitPiecePopup, (CardPopupBase), ())
