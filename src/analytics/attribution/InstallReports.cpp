#include "analytics/attribution/InstallReports.h"

#include "analytics/settings/AnalyticsConfig.h"
#include "engine/content/Services.h"
#include "platform/attribution/IInstallService.h"

static const ServiceKind<InstallReports> installReportsKind;

void InstallReports::InitializeAttribution(const std::string& guid) const {
    const AnalyticsConfig& config = _needs->analyticsConfig;
    if (!config.UseAttribution) return;
    _needs->iInstallService.Start(config.AttributionKey, config.AttributionApplicationId);
    SetUserId(guid);
    SendAttributionEvent("session_start");
}

void InstallReports::SetUserId(const std::string& guid) const {
    if (_needs->analyticsConfig.UseAttribution) _needs->iInstallService.SetUserId(guid);
}

void InstallReports::SendAttributionEvent(const std::string& name) const {
    if (_needs->analyticsConfig.UseAttribution) _needs->iInstallService.SendEvent(name);
}
