#include "outfits/popups/OutfitPopupBase.h"

#include <boost/describe/enum_to_string.hpp>

#include "engine/scene/Object.h"
#include "outfits/items/OutfitsConfig.h"

void OutfitPopupBase::ShowPiece(const OutfitItemConfig& piece) const {
    _rarityLook->Show(piece.Rarity);
    _previewIcon->SetModel(piece.Icon.name);
    _name->SetTerm(piece.SetPartID());
    if (_setName) _setName->SetTerm(boost::describe::enum_to_string(piece.Set, ""));
    if (_rarityLabel) {
        _rarityLabel->SetTerm(boost::describe::enum_to_string(piece.Rarity, ""));
        _rarityLabel->_color = _needs->outfitsConfig.GetColorByRarity(piece.Rarity);
    }
    if (_descriptionPanel) _descriptionPanel->SetActive(piece.Rarity != OutfitRarity::Common);
}
