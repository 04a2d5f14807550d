/*
 * Keeps the panels beside the slots in step with what lies in the slots. The pieces are held by
 * the slots themselves, so AddItem and RemoveItem merely pass on to the slot of the right body
 * part, and Items gathers them anew when asked. Init has to run first, as it ties each slot's
 * changes of piece and level to UpdateView, which then works out the total profit and the bonus of
 * a whole set.
 */
#include "outfits/window/UIOutfitsSlotsController.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "outfits/items/OutfitItem.h"
#include "outfits/items/OutfitsConfig.h"
#include "outfits/popups/BuffsDescriptionSetter.h"
#include "outfits/popups/UIOutfitsInfoPopup.h"
#include "ui/base/MUI.h"
#include "ui/elements/CustomUIAligner.h"

static const ContentKind<UIOutfitsSlotsController> uIOutfitsSlotsControllerKind;

void UIOutfitsSlotsController::Init(const UIOutfitsItemSlot::ClickAction& slotsClickAction) {
    _lifetime.Add(_infoButton->Clicked.Subscribe([this] { OpenInfoBox(); }));
    for (const auto& [part, slotOfPart] : _itemSlots) {
        UIOutfitsItemSlot& slot = *slotOfPart;
        slot.Init(slotsClickAction);
        // Two subscriptions are nested here. The outer one lasts with the controller, while the
        // one to the level goes into the slot's ItemDisposable, since it belongs to the piece and
        // not to the slot.
        _lifetime.Add(slot.Item.Subscribe([this, &slot](const std::shared_ptr<OutfitItem>& item) {
            UpdateView();
            if (item) slot.ItemDisposable.Add(item->Data.Level.SubscribeChanges([this](int) { UpdateView(); }));
        }));
    }
}

// The slot is looked up with at(), so a piece for a body part that has no entry in _itemSlots
// throws std::out_of_range.
void UIOutfitsSlotsController::AddItem(const std::shared_ptr<OutfitItem>& item) {
    _itemSlots.at(item->BodyPart())->AddItem(item);
}

void UIOutfitsSlotsController::RemoveItem(const OutfitItem& item) { _itemSlots.at(item.BodyPart())->RemoveItem(); }

// The map sorts by body part, so the order is that of OutfitBodyPart and not the order of putting
// on. Empty slots add nothing: two worn pieces give a list of two.
std::vector<std::shared_ptr<OutfitItem>> UIOutfitsSlotsController::Items() const {
    std::vector<std::shared_ptr<OutfitItem>> items;
    for (const auto& [part, slot] : _itemSlots)
        if (const auto item = slot->Item.Get()) items.push_back(item);
    return items;
}

void UIOutfitsSlotsController::UpdateView() const {
    const auto items = Items();
    BuffsDescriptionSetter::SetAllProfit(*_allProfitText, items, _needs->outfitsConfig);
    _allProfitPanel->SetActive(!items.empty());
    UpdateSetPanel(items);
}

void UIOutfitsSlotsController::UpdateSetPanel(const std::vector<std::shared_ptr<OutfitItem>>& items) const {
    // A slot gives at most one piece, so equal counts mean that no slot is empty. With two pieces
    // in three slots, 2 != 3 ends the test before a rarity is compared. Comparing with the first
    // piece is enough to prove them all alike.
    const bool isWhole = items.size() == _itemSlots.size() && std::ranges::all_of(items, [&](const auto& item) {
                             return item->Rarity() == items[0]->Rarity() && item->Set() == items[0]->Set();
                         });
    const bool isShown = isWhole && items[0]->Rarity() != OutfitRarity::Common;
    _setPanel->Owner().SetActive(isShown);
    // The colour and text of a hidden panel may be out of date; both are set again whenever it is
    // shown.
    if (!isShown) return;
    const OutfitRarity rarity = items[0]->Rarity();
    _setPanel->_color = _needs->outfitsConfig.GetGroundByRarity(rarity);
    _setText->SetText(_needs->texts.Get("+{0} {1} Set", _needs->outfitsConfig.GetFullSetPercentage(rarity),
                                        _needs->texts.Get(boost::describe::enum_to_string(rarity, ""))));
}

void UIOutfitsSlotsController::OpenInfoBox() const {
    auto& popup = _needs->mUI.GetWindow<UIOutfitsInfoPopup>();
    // The popup gets its list before the fade starts. The list is taken at this moment, so later
    // changes in the slots don't reach it from here.
    popup.Initialize(Items(), [this, &popup] { _customAligner->Align(popup); });
    _needs->mUI.ShowWindowByFade<UIOutfitsInfoPopup>();
}

void UIOutfitsSlotsController::SwitchButtons(bool on) const {
    _infoButton->SetInteractable(on);
    for (const auto& [part, slot] : _itemSlots) slot->Button().SetInteractable(on);
}
