#include "monetisation/purchases/RestorePurchacesButton.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "monetisation/purchases/MIAPManager.h"

static const ContentKind<RestorePurchacesButton> restorePurchacesButtonKind;

void RestorePurchacesButton::Wake() {
    _lifetime.Add(Owner().Find<Button>()->Clicked.Subscribe([this] { _needs->mIAPManager.RestorePurchases(); }));
}
