/*
 * Picks one of two views by a remote flag as it wakes; a flag that changes afterwards is not seen
 * until Wake runs again.
 */
#include "monetisation/noads/NoAdView.h"

#include "config/remote/MRemoteConfig.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

namespace RemoteKeys {
static const RemoteKey<bool> AdBreakOverNoAds{"ad_break_over_no_ads"};
} // namespace RemoteKeys

static const ContentKind<NoAdView> noAdViewKind;

void NoAdView::Wake() {
    const bool isAboutBreaks = _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::AdBreakOverNoAds);
    _noAdsView->SetActive(!isAboutBreaks);
    _noAdBreakView->SetActive(isAboutBreaks);
}
