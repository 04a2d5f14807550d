#pragma once
#include <string>

#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"

class AttributionWrapper;
class CloudBootstrapPart;
class EventDelivery;
class GameStats;
class IAdService;
class IHostedAnalytics;
class InstallReports;
class MAdsData;
class PrefsManager;
class ProgressEvents;
class Scenes;
class StudioClient;

// Starts all services that hear of the game, and tells them who plays. Before that nothing leaves the device.
class AnalyticsStart {
public:
    void Initialize(); // once the player was asked for consent

private:
    std::string GetGuid() const;
    Task<> StartServices();
    void ReportAsSaved() const;

    friend Container;
    struct Needs {
        EventDelivery& eventDelivery;
        StudioClient& studioClient;
        IHostedAnalytics& iHostedAnalytics;
        IAdService& iAdService;
        const InstallReports& installReports;
        AttributionWrapper& attributionWrapper;
        const ProgressEvents& progressEvents;
        const CloudBootstrapPart& cloudBootstrapPart;
        MAdsData& mAdsData;
        GameStats& gameStats;
        PrefsManager& prefsManager;
        Scenes& scenes;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
