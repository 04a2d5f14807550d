#include "analytics/start/AnalyticsStart.h"

#include <spdlog/spdlog.h>

#include "analytics/ads/MAdsData.h"
#include "analytics/attribution/AttributionWrapper.h"
#include "analytics/attribution/InstallReports.h"
#include "analytics/client/StudioClient.h"
#include "analytics/delivery/EventDelivery.h"
#include "analytics/events/ProgressEvents.h"
#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "engine/scene/Scenes.h"
#include "platform/ads/IAdService.h"
#include "platform/hosted/IHostedAnalytics.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/UniqueId.h"
#include "saves/cloud/CloudBootstrapPart.h"

static const ServiceKind<AnalyticsStart> analyticsStartKind;

void AnalyticsStart::Initialize() {
    _needs->gameStats.SetSessionNumber(_needs->gameStats.SessionNumber() + 1);
    _needs->eventDelivery.Begin();
    _needs->iHostedAnalytics.EnableCollection();
    const std::string guid = GetGuid();
    _needs->installReports.InitializeAttribution(guid);
    _needs->iAdService.SetUserId(guid);
    _needs->iHostedAnalytics.SetCrashReporterUserId(guid);
    _needs->scenes.tasks.Start("start analytics", _needs->scenes.life.Token(), StartServices());
    _needs->attributionWrapper.Initialize(guid);
    _lifetime.Add(_needs->cloudBootstrapPart.CloudGameReload.Subscribe([this] {
        _needs->mAdsData.LoadData();
        ReportAsSaved();
    }));
}

// Under this name reports know the player. Made once, and shown in the settings.
std::string AnalyticsStart::GetGuid() const {
    std::string guid = _needs->prefsManager.GetString(PrefKeys::Guid);
    if (!guid.empty()) return guid;
    const std::string id = NewUniqueId();
    guid = fmt::format("{}-{}-4{}-8{}-{}", id.substr(0, 8), id.substr(8, 4), id.substr(13, 3), id.substr(17, 3),
                       id.substr(20));
    _needs->prefsManager.SetString(PrefKeys::Guid, guid);
    return guid;
}

Task<> AnalyticsStart::StartServices() {
    IHostedAnalytics& hosted = _needs->iHostedAnalytics;
    const std::string status = co_await hosted.CheckDependencies();
    const bool isReady = status == "Available";
    if (isReady) {
        hosted.SetSessionTimeout(std::chrono::minutes{2});
        hosted.SetUserId(GetGuid());
        _needs->eventDelivery.SendUserProps();
    } else {
        spdlog::error("Could not resolve all {} dependencies: {}", hosted.Name(), status);
    }
    _needs->studioClient.Open(GetGuid(), isReady);
    _needs->progressEvents.OnLoadingStarted();
}

// The player's name travels with the copy in the cloud: whoever takes that is the same player on every device.
void AnalyticsStart::ReportAsSaved() const {
    const std::string guid = GetGuid();
    _needs->installReports.SetUserId(guid);
    _needs->iAdService.SetUserId(guid);
    _needs->iHostedAnalytics.SetCrashReporterUserId(guid);
    _needs->iHostedAnalytics.SetUserId(guid);
    _needs->attributionWrapper.TryIdentify(guid);
    _needs->studioClient.SetUserId(guid);
}
