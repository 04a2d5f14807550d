#include "monetisation/ads/breaks/AppOpenAd.h"

#include "engine/content/ContentKind.h"
#include "monetisation/ads/MAds.h"

static const ContentKind<AppOpenAd> appOpenAdKind;

void AppOpenAd::Wake() { _needs->mAds.ShowAppOpen(); }
