#pragma once
#include <functional>
#include <memory>

#include "outfits/cards/UIOutfitCardBase.h"

class Label;
class OutfitItem;
struct OutfitItemConfig;

// A piece that the player owns: what it is, its level, whether it is worn.
class UIOutfitsItemCard : public UIOutfitCardBase {
public:
    using ClickAction = std::function<void(const std::shared_ptr<OutfitItem>&)>;

    Label* _levelText = nullptr;
    Object* _salvagedView = nullptr; // ticked: it goes into another one
    Object* _appliedView = nullptr;
    Object* _lockedView = nullptr;

    Subscriptions OnViewedDisposable;

    void Init(const std::shared_ptr<OutfitItem>& item);
    void Init(const OutfitItemConfig& config); // of a piece that nobody owns
    void Init(const std::shared_ptr<OutfitItem>& item, ClickAction defaultClickAction);

    void SetUpgradeView(ClickAction clickCallback); // lent to whoever lets the player choose
    void SetDefaultView();
    void SwitchSalvagedView(bool state);
    void SwitchAppliedView(bool applied);
    void SetLockedView(bool locked);
    void UpdateLevelText(int level);

    const std::shared_ptr<OutfitItem>& Item() const { return _item; } // none: a piece that isn't owned
    const OutfitItemConfig* Config() const { return _config; }        // none: only a picture

    OutfitBodyPart BodyPart() const override;
    bool Applied() const override;
    OutfitRarity Rarity() const override;
    OutfitSet Set() const override;
    int Level() const override;
    bool Viewed() const override;

protected:
    const OutfitItemConfig* _config = nullptr;

private:
    void Show(const OutfitItemConfig& config);
    void OnClick();

    std::shared_ptr<OutfitItem> _item;
    ClickAction _defaultClickAction, _clickAction;
};
BOOST_DESCRIBE_STRUCT(UIOutfitsItemCard, (UIOutfitCardBase), (_levelText, _salvagedView, _appliedView, _lockedView))
