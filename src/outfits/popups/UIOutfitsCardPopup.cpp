#include "outfits/popups/UIOutfitsCardPopup.h"

#include "engine/content/ContentKind.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/popups/UIOutfitsUpgradePopup.h"
#include "ui/elements/ButtonUpscaler.h"

static const ContentKind<UIOutfitsCardPopup> uIOutfitsCardPopupKind;

void UIOutfitsCardPopup::Init(UIOutfitsUpgradePopup& upgradePopup) {
    _upgradePopup = &upgradePopup;
    _upgradeButtonUpscaler->SetBounceCondition(_haveItemsForSalvage);
    _buttons.Add(_useBtn->Clicked.Subscribe([this] { ApplyItem(); }));
    _buttons.Add(_removeBtn->Clicked.Subscribe([this] { RemoveItem(); }));
    _buttons.Add(_upgradeBtn->Clicked.Subscribe([this, &upgradePopup] {
        upgradePopup.SetItem(ShownItem());
        upgradePopup.Open();
    }));
    _buttons.Add(upgradePopup.Closed.Subscribe([this] {
        if (ShownItem()) LookForSpares();
    }));
}

void UIOutfitsCardPopup::SetItem(const Item& item) {
    CardPopupBase::SetItem(item);
    LookForSpares();
    OnCloseDisposables.Add(item->Data.Experience.Subscribe([this](float) { UpdateProgressBar(); }));
    OnCloseDisposables.Add(item->Data.Level.Subscribe([this](int) { UpdateLevelTexts(); }));
}

// Without any the button is grey, and still tells where to find some.
void UIOutfitsCardPopup::LookForSpares() {
    _haveItemsForSalvage.Set(!_upgradePopup->CardsForSalvage(*ShownItem()).empty());
    _upgradeBtn->Owner().Find<Panel>()->_tone = _haveItemsForSalvage.Get() ? Tone::Blue : Tone::Grey;
}

void UIOutfitsCardPopup::OnOpened() {
    _removeBtn->Owner().SetActive(ShownItem()->Data.Applied);
    _useBtn->Owner().SetActive(!ShownItem()->Data.Applied);
}

void UIOutfitsCardPopup::ApplyItem() {
    const Item item = ShownItem();
    _needs->mInventory.ApplyItem(item);
    Close();
    Applied.Raise(item);
}

void UIOutfitsCardPopup::RemoveItem() {
    _needs->mInventory.RemoveAppliedItem(ShownItem());
    Close();
}

void UIOutfitsCardPopup::LockForTutorial(const Button* exceptionButton) const {
    for (const Ref<Button>& button : {_useBtn, _removeBtn, _upgradeBtn})
        ::LockForTutorial(*button, button.Get() != exceptionButton);
    LockCloseButtons(true);
}

void UIOutfitsCardPopup::UnlockAfterTutorial() const {
    for (const Ref<Button>& button : {_useBtn, _removeBtn, _upgradeBtn}) ::LockForTutorial(*button, false);
    LockCloseButtons(false);
}
