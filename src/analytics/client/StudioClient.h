#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "analytics/client/EventProcessor.h"
#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"

class Application;
class Clock;
class IDevice;
class IHostedAnalytics;
class PrefsManager;
class SaveStore;
class Scenes;
class VantrellAnalyticsProvider;
struct AnalyticsConfig;
struct ProfileFolder;

// The line to the studio's own server, with what it has to know of the device. Before it is open, and where the
// settings name no server, it takes everything and sends nothing.
class StudioClient {
public:
    StudioClient();
    ~StudioClient();

    void Open(const std::string& userId, bool isHostedReady); // the hosted service can tell the installation's id
    void SetUserId(const std::string& userId);                // somebody else plays from now on
    void SetUserProperty(std::string_view name, const std::string& value) const;
    void SendEvent(std::string_view name, EventParameters parameters) const;

private:
    EventProcessor::Origin ThisDevice() const;
    std::string PseudoId(const std::string& userId) const;
    Task<> GetPseudoIdFromService();
    Task<> GetAdvertisingId();

    friend Container;
    struct Needs {
        const AnalyticsConfig& analyticsConfig;
        IHostedAnalytics& iHostedAnalytics;
        IDevice& iDevice;
        Application& application;
        const Clock& clock;
        PrefsManager& prefsManager;
        SaveStore& saveStore; // for what belongs to the device
        const ProfileFolder& profileFolder;
        Scenes& scenes;
    };
    Given<Needs> _needs;
    std::string _userId;
    std::unique_ptr<VantrellAnalyticsProvider> _provider;
    Subscriptions _lifetime;
};
