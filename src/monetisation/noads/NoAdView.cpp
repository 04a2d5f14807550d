#include "monetisation/noads/NoAdView.h"

#include "config/remote/MRemoteConfig.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

static const ContentKind<NoAdView> noAdViewKind;

void NoAdView::Wake() {
    const bool isAboutBreaks = _needs->mRemoteConfig.GetBooleanValue("ad_break_over_no_ads");
    _noAdsView->SetActive(!isAboutBreaks);
    _noAdBreakView->SetActive(isAboutBreaks);
}
