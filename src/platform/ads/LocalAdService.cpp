/*
 * Joins three full-screen ads and a banner into one ad service. They share the scenes, templates
 * and outside services through _device, and the full-screen ones report what they earn through its
 * reference to RevenuePaid.
 */
#include "platform/ads/LocalAdService.h"

#include <spdlog/spdlog.h>

#include "engine/content/Services.h"
#include "engine/scene/Scenes.h"
#include "platform/OutsideServices.h"

static const ServiceKind<LocalAdService, IAdService> localAdServiceKind;

// _device has to stay declared before the ads, since each copies it while being built.
LocalAdService::LocalAdService(Scenes& scenes, Templates& templates, const OutsideServices& services,
                               const Screen& screen)
    : _device{scenes, templates, services, RevenuePaid},
      _rewarded(_device, "rewarded", "windows/ads/LocalAd"),
      _interstitial(_device, "interstitial", "windows/ads/LocalBreak"),
      _appOpen(_device, "app_open", "windows/ads/LocalBreak"),
      _banner(_device, screen) {}

void LocalAdService::Initialize(const AdAccount&) {
    _device.scenes.tasks.Start("ad service", _device.scenes.life.Token(), BeginService());
}

Task<> LocalAdService::BeginService() {
    // The answer isn't looked at: a failing service gets initialized too, while a silent one never
    // gets past this line.
    co_await _device.services.Call("ads");
    Initialized.Raise();
}

void LocalAdService::ShowMediationDebugger() {
    spdlog::info("local ads that are ready: rewarded {}, interstitial {}, app open {}", _rewarded.IsReady(),
                 _interstitial.IsReady(), _appOpen.IsReady());
}
