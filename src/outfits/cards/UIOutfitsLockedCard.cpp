/*
 * Shows a piece still to be got, with its rarity as a coloured outline and a written name. It sets
 * the inherited _config but no item, so the base's getters give level 1, not worn and already
 * viewed.
 */
#include "outfits/cards/UIOutfitsLockedCard.h"

#include <boost/describe/enum_to_string.hpp>

#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "outfits/items/OutfitsConfig.h"

static const ContentKind<UIOutfitsLockedCard> uIOutfitsLockedCardKind;

void UIOutfitsLockedCard::Init(const OutfitItemConfig& itemConfig,
                               std::function<void(const OutfitItemConfig&)> action) {
    _config = &itemConfig;
    ShowRarity(itemConfig.Rarity);
    const Color color = _needs->outfitsConfig.GetColorByRarity(itemConfig.Rarity);
    _outline->_edgeColor = color;
    _rarityLabel->_color = color;
    _rarityLabel->SetText(boost::describe::enum_to_string(itemConfig.Rarity, ""));
    _icon->SetModel(itemConfig.Icon.name);
    // The config is captured by reference and must outlive the subscription, which ends when the
    // card returns to its pool.
    _pooledLifetimeDisposable.Add(
        _button->Clicked.Subscribe([&itemConfig, action = std::move(action)] { action(itemConfig); }));
}
