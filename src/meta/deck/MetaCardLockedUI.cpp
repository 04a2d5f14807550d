/*
 * Draws a card that isn't owned yet, once for each Init. It subscribes to nothing, so a card that
 * can be found from now on needs another Init to show it.
 */
#include "meta/deck/MetaCardLockedUI.h"

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "meta/cards/MetaInventory.h"

static const ContentKind<MetaCardLockedUI> metaCardLockedUIKind;

void MetaCardLockedUI::Init(const MetaCardConfig& card) const {
    _preview->SetModel(card.Icon.name);
    _typeIcon->SetIcon(_needs->metaConfig.TypeIcons.at(card.Type).Icon.name);
    const bool canBeFound = _needs->metaInventory.CanBeFound(card);
    _playToUnlockView->SetActive(!canBeFound);
    // UnlockLevel counts from 0: 4 reads as level 5.
    _sourceLabel->SetText(canBeFound ? _needs->texts.Get("ThinkTank")
                                     : _needs->texts.Get("Unlock at level {0}", card.UnlockLevel + 1));
}
