#include "monetisation/ads/MoreAdsForGoogle.h"

#include "config/remote/MRemoteConfig.h"
#include "engine/content/Services.h"

static const ServiceKind<MoreAdsForGoogle> moreAdsForGoogleKind;

bool MoreAdsForGoogle::Enabled() const { return _needs->mRemoteConfig.GetBooleanValue("more_ads_for_google"); }
int MoreAdsForGoogle::MonetizationLevel() const {
    return _needs->mRemoteConfig.GetIntValue("more_ads_for_google_level");
}
