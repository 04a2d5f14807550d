/*
 * Listens to the Button on its own object from Wake on, and at a click asks the mediator to show
 * boxes of _type.
 */
#include "rewards/boxes/window/LootBoxInfoButton.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "rewards/boxes/window/LootBoxUIMediator.h"

static const ContentKind<LootBoxInfoButton> lootBoxInfoButtonKind;

void LootBoxInfoButton::Wake() {
    _lifetime.Add(
        Owner().Find<Button>()->Clicked.Subscribe([this] { _needs->lootBoxUIMediator.ShowLootInfoBox(_type); }));
}
