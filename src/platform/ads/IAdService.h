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

// Ads of one kind that fill the screen. One is loaded ahead, and shown once. The signals come in phase Events or later,
// never inside the call that caused them.
class IFullScreenAds {
public:
    virtual ~IFullScreenAds() = default;

    virtual void Load() = 0;
    virtual bool IsReady() const = 0;
    virtual void Show(std::string placement = {}) = 0;

    Signal<> Loaded, LoadFailed;
    Signal<AdInformation> Displayed, DisplayFailed;
    Signal<AdInformation> RewardReceived; // seen to its end; before it is hidden. Only of those that give a reward
    Signal<AdInformation> Hidden;
};

// The strip with an ad at an edge of the screen.
class IBannerAd {
public:
    virtual ~IBannerAd() = default;

    virtual void Show(bool isAtBottom) = 0; // loads it first
    virtual void Hide() = 0;                // and forgets it; harmless when there is none
    Signal<float> Loaded;                   // it is seen now, and so many pixels high
};

// Whose ads are shown: the studio's account with the ad-mediation service, and its unit for each kind.
struct AdAccount {
    std::string key, rewarded, interstitial, appOpen, banner;
};

// The ad-mediation service.
class IAdService {
public:
    virtual ~IAdService() = default;

    virtual const char* Name() const = 0; // of the service, for reports
    virtual void SetUserId(const std::string& id) = 0;
    virtual void Initialize(const AdAccount& account) = 0;
    Signal<> Initialized;

    virtual IFullScreenAds& Rewarded() = 0;     // watched for a reward
    virtual IFullScreenAds& Interstitial() = 0; // between two things that the player does
    virtual IFullScreenAds& AppOpen() = 0;      // once the game has started
    virtual IBannerAd& Banner() = 0;

    virtual void ShowMediationDebugger() = 0; // the service's own, for developers

    Signal<AdInformation> RevenuePaid; // for an ad of any kind that was shown
};
