/*
 * Subscribes on waking to the clicks of its owner's LockableButton; each click fades in the event
 * popup, and _lifetime holds the subscription.
 */
#include "candyshop/window/CandyShopHomeButton.h"

#include "candyshop/window/CandyShopEventPopup.h"
#include "engine/content/ContentKind.h"
#include "ui/base/MUI.h"
#include "ui/queue/LockableButton.h"

static const ContentKind<CandyShopHomeButton> candyShopHomeButtonKind;

void CandyShopHomeButton::Wake() {
    _lifetime.Add(Owner().Find<LockableButton>()->OnClick().Subscribe(
        [this] { _needs->mUI.ShowWindowByFade<CandyShopEventPopup>(); }));
}
