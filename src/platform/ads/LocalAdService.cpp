#include "platform/ads/LocalAdService.h"

#include "engine/content/Services.h"
#include "engine/content/Templates.h"
#include "engine/scene/Scenes.h"
#include "platform/OutsideServices.h"
#include "platform/ads/LocalAdScreen.h"

static const ServiceKind<LocalAdService, IAdService> localAdServiceKind;

void LocalAdService::Start(const char* name, Task<> task) {
    _scenes.tasks.Start(name, _scenes.life.Token(), std::move(task));
}

void LocalAdService::Initialize() { Start("ad service", BeginService()); }
void LocalAdService::LoadRewarded() { Start("load an ad", Load()); }
void LocalAdService::ShowRewarded(std::string placement) { Start("show an ad", Show({.placement = placement})); }

Task<> LocalAdService::BeginService() {
    co_await _services.Call("ads");
    Initialized.Raise();
}

Task<> LocalAdService::Load() {
    const ServiceAnswer answer = co_await _services.Call("ads");
    _isRewardedReady = answer == ServiceAnswer::Good;
    (_isRewardedReady ? RewardedLoaded : RewardedLoadFailed).Raise();
}

Task<> LocalAdService::Show(AdInformation ad) {
    _isRewardedReady = false;
    co_await Frames{1};
    const OutsideServices::Behaviour& now = _services.Of("ads");
    if (now.answer != ServiceAnswer::Good || now.isSilent || _scenes.All().empty()) {
        RewardedDisplayFailed.Raise(ad);
        co_return;
    }
    Object& made = _templates.Instantiate("windows/ads/LocalAd", _scenes.All().back()->Root());
    const Ref<LocalAdScreen> screen(made.Find<LocalAdScreen>());
    made.SetActive(true);
    RewardedDisplayed.Raise(ad);
    RevenuePaid.Raise(ad);
    co_await Until{[&screen] { return !screen || screen->IsClosed(); }}; // it also ends with its scene
    const bool isEarned = screen && screen->IsSeen();
    if (screen) screen->Owner().Destroy();
    if (isEarned) RewardReceived.Raise(ad); // only now can the player see what it gives
    RewardedHidden.Raise(ad);
}
