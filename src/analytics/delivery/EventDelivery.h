#pragma once
#include <functional>
#include <memory>
#include <string>

#include "analytics/client/EventProcessor.h"
#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"

class Application;
class AttributionWrapper;
class Clock;
class GameStats;
class IAdService;
class IDevice;
class IHostedAnalytics;
class InstallReports;
class MAdsData;
class MAnalytics;
class PrefsManager;
class Random;
class Scenes;
class Texts;
class UserProperties;
class VantrellAnalyticsProvider;
struct AnalyticsConfig;
struct CachedEvent;
struct ProfileFolder;

// Takes what the game reports to the services that want to know it: the hosted one, and the studio's own server.
// Nothing leaves the game before Initialize.
class EventDelivery {
public:
    EventDelivery();
    ~EventDelivery();
    void Initialize(); // once the player was asked for consent

private:
    std::string GetGuid() const;
    void Start(const char* name, Task<> task) const;
    Task<> ProcessCachedEvents();
    void Deliver(CachedEvent event);
    void TellHosted(const std::function<void(IHostedAnalytics&)>& tell) const;
    void SetUserProperty(const std::string& name, const std::string& value) const;
    void SendUserProps() const;

    Task<> StartServices(std::string guid);
    EventProcessor::Origin ThisDevice() const;
    void InitializeVantrellAnalytics(const std::string& guid, bool isHostedReady);
    Task<> GetPseudoIdFromService(std::string guid);
    Task<> GetAdvertisingId();

    friend Container;
    struct Needs {
        MAnalytics& mAnalytics;
        UserProperties& userProperties;
        const MAdsData& mAdsData;
        IHostedAnalytics& iHostedAnalytics;
        IAdService& iAdService;
        IDevice& iDevice;
        const InstallReports& installReports;
        AttributionWrapper& attributionWrapper;
        const AnalyticsConfig& analyticsConfig;
        GameStats& gameStats;
        PrefsManager& prefsManager;
        const ProfileFolder& profileFolder;
        Texts& texts;
        Random& random;
        Application& application;
        const Clock& clock;
        Scenes& scenes;
    };
    Given<Needs> _needs;
    std::unique_ptr<VantrellAnalyticsProvider> _provider;
    Subscriptions _lifetime;
};
