/*
 * Shows the piece that a blueprint results in, by its rarity and icon. The Init with an action
 * builds on the one with a blueprint and adds the click and the red marker; the one with a bare
 * config leaves the card a picture.
 */
#include "outfits/cards/UIOutfitsBlueprintCard.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "outfits/items/ItemBlueprint.h"

static const ContentKind<UIOutfitsBlueprintCard> uIOutfitsBlueprintCardKind;

void UIOutfitsBlueprintCard::Show(const ItemBlueprintConfig& config) {
    ShowRarity(config.ResultItem->Rarity);
    _icon->SetModel(config.ResultItem->Icon.name);
}

void UIOutfitsBlueprintCard::Init(const std::shared_ptr<ItemBlueprint>& blueprint) {
    _blueprint = blueprint;
    _config = &blueprint->Config;
    Show(*_config);
}

void UIOutfitsBlueprintCard::Init(const ItemBlueprintConfig& config) {
    // Without a blueprint Viewed() is true; without a config BodyPart(), Rarity() and Set() must
    // not be called.
    _blueprint = nullptr;
    _config = nullptr;
    Show(config);
}

void UIOutfitsBlueprintCard::Init(const std::shared_ptr<ItemBlueprint>& blueprint, ClickAction defaultClickAction) {
    Init(blueprint);
    _clickAction = std::move(defaultClickAction);
    OnViewedDisposable.Add(blueprint->Data.Viewed.Subscribe([this](bool) { UpdateRedMarker(); }));
    _pooledLifetimeDisposable.Add(_button->Clicked.Subscribe([this] { OnClick(); }));
}

void UIOutfitsBlueprintCard::OnClick() {
    // Set before the subscriptions go, so that this card's marker and the tab of its page still
    // hear of it.
    _blueprint->Data.Viewed.Set(true);
    OnViewedDisposable.Clear();
    if (_clickAction) _clickAction(_blueprint);
}

OutfitBodyPart UIOutfitsBlueprintCard::BodyPart() const { return _config->ResultItem->BodyPart; }
OutfitRarity UIOutfitsBlueprintCard::Rarity() const { return _config->ResultItem->Rarity; }
OutfitSet UIOutfitsBlueprintCard::Set() const { return _config->ResultItem->Set; }
bool UIOutfitsBlueprintCard::Viewed() const { return !_blueprint || _blueprint->Data.Viewed.Get(); }
