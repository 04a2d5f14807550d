#pragma once
#include "outfits/popups/CardPopupBase.h"

class CanvasGroup;
class OutfitLevelPreview;
class Tweens;
class UIRewardedButton;

// After an upgrade: for an ad, the pieces that were just used up count once more.
class UIOutfitsExtraLevelsPopup : public CardPopupBase {
public:
    using Super = CardPopupBase;
    Ref<UIRewardedButton> _upgradeButton;
    Ref<Label> _extraLevelOnButton;
    Ref<OutfitLevelPreview> _levelPreview;
    Ref<CanvasGroup> _noThanksFader; // comes later than the offer

    Signal<> Upgraded;

    void SetBonusItems(std::vector<Item> salvagedItems) { _salvagedItems = std::move(salvagedItems); }

private:
    void OnOpened() override;
    void Upgrade();

    friend Container;
    struct Needs {
        MInventory& mInventory;
        Texts& texts;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    std::vector<Item> _salvagedItems;
};
BOOST_DESCRIBE_STRUCT(UIOutfitsExtraLevelsPopup, (CardPopupBase),
                      (_upgradeButton, _extraLevelOnButton, _levelPreview, _noThanksFader))
