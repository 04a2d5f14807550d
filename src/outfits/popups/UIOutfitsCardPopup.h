#pragma once
#include "engine/reactive/Reactive.h"
#include "outfits/popups/CardPopupBase.h"

class ButtonUpscalerWithBounce;
class UIOutfitsUpgradePopup;

// A piece that the player owns: to wear, to take off, or to make better.
class UIOutfitsCardPopup : public CardPopupBase {
public:
    using Super = CardPopupBase;
    Ref<Button> _useBtn, _removeBtn, _upgradeBtn;
    Ref<ButtonUpscalerWithBounce> _upgradeButtonUpscaler; // calls while there is something to salvage

    Signal<Item> Applied; // after it was put on here, and this popup closed

    void Init(UIOutfitsUpgradePopup& upgradePopup);
    void SetItem(const Item& item) override;

    Button& UseBtn() const { return *_useBtn; }
    Button& UpgradeBtn() const { return *_upgradeBtn; }
    void LockForTutorial(const Button* exceptionButton) const;
    void UnlockAfterTutorial() const;

private:
    void OnOpened() override;
    void LookForSpares();
    void ApplyItem();
    void RemoveItem();

    const UIOutfitsUpgradePopup* _upgradePopup = nullptr;
    Reactive<bool> _haveItemsForSalvage{false};
    Subscriptions _buttons;
};
BOOST_DESCRIBE_STRUCT(UIOutfitsCardPopup, (CardPopupBase), (_useBtn, _removeBtn, _upgradeBtn, _upgradeButtonUpscaler))
