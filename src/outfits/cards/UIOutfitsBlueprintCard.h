/*
 * Declares a card that stands for a blueprint in the player's hands or merely pictures one; in the
 * second case Blueprint() and Config() are null. Which Init was called decides this, and whether a
 * click does anything.
 */
#pragma once
#include <functional>
#include <memory>

#include "outfits/cards/UIOutfitCardBase.h"

class ItemBlueprint;
struct ItemBlueprintConfig;

// A plan after which other pieces become a better one.
class UIOutfitsBlueprintCard : public UIOutfitCardBase {
public:
    using ClickAction = std::function<void(const std::shared_ptr<ItemBlueprint>&)>;

    // Shared with the pages controller, which adds the subscription for its tab; the first click
    // clears both.
    Subscriptions OnViewedDisposable;

    void Init(const std::shared_ptr<ItemBlueprint>& blueprint);
    void Init(const ItemBlueprintConfig& config); // only a picture
    void Init(const std::shared_ptr<ItemBlueprint>& blueprint, ClickAction defaultClickAction);

    const std::shared_ptr<ItemBlueprint>& Blueprint() const { return _blueprint; }
    const ItemBlueprintConfig* Config() const { return _config; }

    OutfitBodyPart BodyPart() const override;
    bool Applied() const override { return false; }
    OutfitRarity Rarity() const override;
    OutfitSet Set() const override;
    // Constant, like Applied(), so among themselves plans are sorted by rarity and set alone.
    int Level() const override { return 1; }
    bool Viewed() const override;

private:
    void Show(const ItemBlueprintConfig& config);
    void OnClick();

    std::shared_ptr<ItemBlueprint> _blueprint;
    const ItemBlueprintConfig* _config = nullptr;
    // May be empty: a click then only marks the blueprint as viewed.
    ClickAction _clickAction;
};
BOOST_DESCRIBE_STRUCT(UIOutfitsBlueprintCard, (UIOutfitCardBase), ())
