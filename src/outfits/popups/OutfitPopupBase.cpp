#include "outfits/popups/OutfitPopupBase.h"

#include <boost/describe/enum_to_string.hpp>

#include "engine/scene/Object.h"
#include "outfits/items/OutfitsConfig.h"
#include "ui/base/UIPopupAnimator.h"
#include "ui/elements/ButtonUpscaler.h"

void LockForTutorial(Button& button, bool locked) {
    button.SetInteractable(!locked);
    if (auto* upscaler = button.Owner().Find<ButtonUpscaler>()) upscaler->_isLocked = locked;
}

void OutfitPopupBase::Wake() {
    for (const Ref<Button>& button : _closeButtons) _lifetime.Add(button->Clicked.Subscribe([this] { Close(); }));
}

void OutfitPopupBase::Open() {
    _closing.Kill();
    Owner().SetActive(true);
    OnOpened();
    Owner().Find<UIPopupAnimator>()->PlayOpenAnimation().Then([this] { FinallyOpened.Raise(); });
}

void OutfitPopupBase::Close() {
    if (_closing.IsPlaying() || !Owner().IsActive()) return;
    _closing = Owner().Find<UIPopupAnimator>()->PlayCloseAnimation().Then([this] { Owner().SetActive(false); });
    OnClosed();
}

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

void OutfitPopupBase::LockCloseButtons(bool locked) const {
    for (const Ref<Button>& button : _closeButtons) LockForTutorial(*button, locked);
}
