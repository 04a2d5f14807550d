#include "monetisation/ads/MoreAdsForGoogle.h"

#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "engine/content/Services.h"

namespace RemoteKeys {
static const RemoteKey<int> MoreAdsForGoogleLevel{"more_ads_for_google_level"};
} // namespace RemoteKeys

static const ServiceKind<MoreAdsForGoogle> moreAdsForGoogleKind;

bool MoreAdsForGoogle::Enabled() const { return _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::MoreAdsForGoogle); }
int MoreAdsForGoogle::MonetizationLevel() const {
    return _needs->mRemoteConfig.GetIntValue(RemoteKeys::MoreAdsForGoogleLevel);
}
