#pragma once
#include <string>

#include "engine/reactive/Signal.h"

// What the service tells about an ad.
struct AdInformation {
    std::string placement;
    std::string networkName = "null", networkPlacement = "null";
    double revenue = 0; // dollars
    std::string unit = "null", format = "rewarded";
};

// The ad-mediation service. Its signals come in phase Events or later, never inside the call that caused them.
class IAdService {
public:
    virtual ~IAdService() = default;

    virtual const char* Name() const = 0; // of the service, for reports
    virtual void SetUserId(const std::string& id) = 0;
    virtual void Initialize() = 0;
    Signal<> Initialized;

    // An ad that is watched for a reward. One is loaded ahead, and shown once.
    virtual void LoadRewarded() = 0;
    virtual bool IsRewardedReady() const = 0;
    virtual void ShowRewarded(std::string placement) = 0;
    Signal<> RewardedLoaded, RewardedLoadFailed;
    Signal<AdInformation> RewardedDisplayed, RewardedDisplayFailed;
    Signal<AdInformation> RewardReceived; // seen to its end; before it is hidden
    Signal<AdInformation> RewardedHidden;

    Signal<AdInformation> RevenuePaid; // for an ad of any kind that was shown
};
