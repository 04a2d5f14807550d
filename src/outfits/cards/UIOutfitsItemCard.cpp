/*
 * Shows a piece of clothing, either an owned item that the card follows or a bare config. With an
 * item, the level text and the red marker follow its data through subscriptions, and a click marks
 * it viewed before running the current action. That action can be swapped by SetUpgradeView and
 * brought back by SetDefaultView.
 */
#include "outfits/cards/UIOutfitsItemCard.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "outfits/items/OutfitItem.h"

static const ContentKind<UIOutfitsItemCard> uIOutfitsItemCardKind;

void UIOutfitsItemCard::Show(const OutfitItemConfig& config) {
    ShowRarity(config.Rarity);
    _icon->SetModel(config.Icon.name);
    // A reused card may still have been ticked.
    _salvagedView->SetActive(false);
}

void UIOutfitsItemCard::Init(const std::shared_ptr<OutfitItem>& item) {
    _item = item;
    _config = &item->Config;
    Show(*_config);
    // For an owned piece Init writes no level itself; the text comes through this subscription.
    _pooledLifetimeDisposable.Add(item->Data.Level.Subscribe([this](int level) { UpdateLevelText(level); }));
}

void UIOutfitsItemCard::Init(const OutfitItemConfig& config) {
    _item = nullptr; // a card from the pool may have shown one before
    _config = nullptr;
    Show(config);
    UpdateLevelText(1);
}

void UIOutfitsItemCard::Init(const std::shared_ptr<OutfitItem>& item, ClickAction defaultClickAction) {
    Init(item);
    // Two copies: _clickAction may be lent out, _defaultClickAction is what SetDefaultView
    // restores.
    _defaultClickAction = _clickAction = std::move(defaultClickAction);
    OnViewedDisposable.Add(item->Data.Viewed.Subscribe([this](bool) { UpdateRedMarker(); }));
    _pooledLifetimeDisposable.Add(_button->Clicked.Subscribe([this] { OnClick(); }));
}

void UIOutfitsItemCard::OnClick() {
    // Held locally, as the action may call Init and replace _item while it runs.
    const auto item = _item;
    item->Data.Viewed.Set(true);
    OnViewedDisposable.Clear();
    // Copied for the same reason: a std::function must not be overwritten during its own call.
    if (const ClickAction action = _clickAction) action(item); // it may give the card another one
}

void UIOutfitsItemCard::SetUpgradeView(ClickAction clickCallback) {
    _clickAction = std::move(clickCallback);
    // While the player is choosing, the marker would only distract from the ticks; SetDefaultView
    // works it out again.
    _redMarker->SetActive(false);
}

void UIOutfitsItemCard::SetDefaultView() {
    _clickAction = _defaultClickAction;
    UpdateRedMarker();
}

void UIOutfitsItemCard::SwitchSalvagedView(bool state) { _salvagedView->SetActive(state); }

void UIOutfitsItemCard::SwitchAppliedView(bool applied) {
    _appliedView->SetActive(applied);
    // Putting a piece on or taking it off both count as having looked at it.
    if (_item) _item->Data.Viewed.Set(true);
}

void UIOutfitsItemCard::SetLockedView(bool locked) {
    locked ? LockInteraction() : UnlockInteraction();
    _lockedView->SetActive(locked);
}

void UIOutfitsItemCard::UpdateLevelText(int level) { _levelText->SetText(std::to_string(level)); }

OutfitBodyPart UIOutfitsItemCard::BodyPart() const { return _config->BodyPart; }
OutfitRarity UIOutfitsItemCard::Rarity() const { return _config->Rarity; }
OutfitSet UIOutfitsItemCard::Set() const { return _config->Set; }
// Read from the item's data, not from _appliedView, so sorting goes by the data even if the view
// is behind.
bool UIOutfitsItemCard::Applied() const { return _item && _item->Data.Applied; }
int UIOutfitsItemCard::Level() const { return _item ? _item->Data.Level.Get() : 1; }
bool UIOutfitsItemCard::Viewed() const { return !_item || _item->Data.Viewed.Get(); }
