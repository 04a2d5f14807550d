/*
 * Fills AdsConfig from the document config/Ads as soon as it is constructed.
 */
#include "monetisation/ads/AdsConfig.h"

#include "engine/content/Services.h"

static const ServiceKind<AdsConfig> adsConfigKind;
static const DocumentKind adsKind("config/Ads", &ReadAs<AdsConfig>);

void AdsConfig::Construct(Templates& templates) { templates.ReadInto(*this, "config/Ads"); }
