#pragma once
#include "platform/ads/LocalBannerAd.h"
#include "platform/ads/LocalFullScreenAds.h"

// Stands in for the service: its ads are plain screens for a few seconds. Slow, failing and empty as OutsideServices
// has it for "ads".
class LocalAdService : public IAdService {
public:
    LocalAdService(Scenes& scenes, Templates& templates, const OutsideServices& services, const Screen& screen);

    const char* Name() const override { return "local"; }
    void SetUserId(const std::string&) override {}
    void Initialize(const AdAccount& account) override;
    void LoadFirst() { _rewarded.Load(); }
    static constexpr auto Inject = &LocalAdService::LoadFirst; // nobody has to wait for it

    IFullScreenAds& Rewarded() override { return _rewarded; }
    IFullScreenAds& Interstitial() override { return _interstitial; }
    IFullScreenAds& AppOpen() override { return _appOpen; }
    IBannerAd& Banner() override { return _banner; }
    void ShowMediationDebugger() override; // in the log

private:
    Task<> BeginService();

    const LocalFullScreenAds::Device _device;
    LocalFullScreenAds _rewarded, _interstitial, _appOpen;
    LocalBannerAd _banner;
};
