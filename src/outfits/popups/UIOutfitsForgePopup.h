#pragma once
#include <memory>

#include "outfits/popups/OutfitPopupBase.h"

class ItemBlueprint;
class MInventory;
class UIOutfitForgeCard;
class UIOutfitsLockedCardPopup;

// What a blueprint needs, and what becomes of it.
class UIOutfitsForgePopup : public OutfitPopupBase {
public:
    using Super = OutfitPopupBase;
    Ref<Button> _forgeButton, _infoButton;
    Ref<Label> _takes;                               // over the pieces
    std::vector<Ref<UIOutfitForgeCard>> _forgeCards; // as many as the longest recipe needs
    Ref<UIOutfitsLockedCardPopup> _lockedCardPopup;  // tells about any of the pieces

    void Open(const std::shared_ptr<ItemBlueprint>& blueprint);

private:
    void ShowRecipe();
    void Forge();
    void OnClosed() override { _openedDisposable.Clear(); }

    friend Container;
    struct Needs {
        MInventory& mInventory;
        Texts& texts;
    };
    Given<Needs> _needs;
    std::shared_ptr<ItemBlueprint> _blueprint;
    Subscriptions _openedDisposable;
};
BOOST_DESCRIBE_STRUCT(UIOutfitsForgePopup, (OutfitPopupBase),
                      (_forgeButton, _infoButton, _takes, _forgeCards, _lockedCardPopup))
