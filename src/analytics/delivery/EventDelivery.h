#pragma once
#include <functional>
#include <string>

#include "engine/frame/Task.h"
#include "engine/scene/Given.h"

class IHostedAnalytics;
class MAdsData;
class MAnalytics;
class Scenes;
class StudioClient;
class UserProperties;
struct CachedEvent;

// Takes what the game reports to the services that want to know it, once a step: the hosted one, and the studio's own
// server. Nothing leaves the game before it begins.
class EventDelivery {
public:
    void Begin(); // with all that waited for it
    void SendUserProps() const;

private:
    Task<> ProcessCachedEvents();
    void Deliver(CachedEvent event) const;
    void TellHosted(const std::function<void(IHostedAnalytics&)>& tell) const;

    friend Container;
    struct Needs {
        MAnalytics& mAnalytics;
        UserProperties& userProperties;
        const MAdsData& mAdsData;
        IHostedAnalytics& iHostedAnalytics;
        const StudioClient& studioClient;
        Scenes& scenes;
    };
    Given<Needs> _needs;
};
