#pragma once
#include <map>
#include <vector>

#include "outfits/items/OutfitBodyPart.h"
#include "outfits/window/UIOutfitsItemSlot.h"

class CustomUIAligner;
class MUI;
class OutfitsConfig;
class Panel;
class Texts;

// What the player's worker wears, and what that brings: in all, and for a whole set.
class UIOutfitsSlotsController : public Component {
public:
    Ref<Object> _allProfitPanel;
    Ref<Label> _allProfitText;
    Ref<Panel> _setPanel; // while three pieces of one set and rarity are worn
    Ref<Label> _setText;
    Ref<CustomUIAligner> _customAligner; // of the list of all that the worn pieces do
    Ref<Button> _infoButton;
    std::map<OutfitBodyPart, Ref<UIOutfitsItemSlot>> _itemSlots;

    void Init(const UIOutfitsItemSlot::ClickAction& slotsClickAction); // once

    void AddItem(const std::shared_ptr<OutfitItem>& item);
    void RemoveItem(const OutfitItem& item);
    std::vector<std::shared_ptr<OutfitItem>> Items() const;

    void LockForTutorial() const { SwitchButtons(false); }
    void UnlockAfterTutorial() const { SwitchButtons(true); }

private:
    void UpdateView() const;
    void UpdateSetPanel(const std::vector<std::shared_ptr<OutfitItem>>& items) const;
    void OpenInfoBox() const;
    void SwitchButtons(bool on) const;

    friend Container;
    struct Needs {
        MUI& mUI;
        const OutfitsConfig& outfitsConfig;
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(UIOutfitsSlotsController, (),
                      (_allProfitPanel, _allProfitText, _setPanel, _setText, _customAligner, _infoButton, _itemSlots))
