#include "analytics/settings/AnalyticsConfig.h"

#include "engine/content/Services.h"

static const ServiceKind<AnalyticsConfig> analyticsConfigKind;
static const DocumentKind analyticsKind("config/Analytics", &ReadAs<AnalyticsConfig>);

void AnalyticsConfig::Construct(Templates& templates) { templates.ReadInto(*this, "config/Analytics"); }

const std::string& AnalyticsConfig::ApiKey() const {
#ifdef NDEBUG
    return ReleaseKey;
#else
    return DevelopmentKey;
#endif
}
