#include "monetisation/offers/ultimate/UltimateOfferShopBanner.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "monetisation/offers/ultimate/UltimateOfferInfoPopup.h"
#include "ui/base/BaseUI.h"

static const ContentKind<UltimateOfferShopBanner> ultimateOfferShopBannerKind;

void UltimateOfferShopBanner::Wake() {
    _lifetime.Add(Owner().Find<Button>()->Clicked.Subscribe(
        [this] { _needs->baseUI.ShowWindowByFade<UltimateOfferInfoPopup>(); }));
}
