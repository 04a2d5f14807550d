#include "monetisation/ads/MAds.h"

#include "analytics/events/AdEvents.h"
#include "config/remote/MRemoteConfig.h"
#include "core/script/Answers.h"
#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "engine/scene/Scenes.h"
#include "monetisation/ads/AdsConfig.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "platform/ads/IAdService.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

namespace RemoteKeys {
static const RemoteKey<bool> ShowAppOpenAd{"show_app_open_ad"};
} // namespace RemoteKeys

static const ServiceKind<MAds> mAdsKind;
static const AnswerOf<MAds> adAnswer("ad", &MAds::IsRewardedAdReady);

void MAds::Initialize() {
    IAdService& service = _needs->iAdService;
    _lifetime.Add(service.Initialized.SubscribeOnce(
        [this] { _needs->scenes.tasks.Start("first ads", _needs->scenes.life.Token(), LazyAdsLoading()); }));
    _lifetime.Add(service.RevenuePaid.Subscribe([this](const AdInformation& ad) {
        _needs->adEvents.OnAdImpression(ad);
        _needs->adEvents.OnCustomAdImpression(ad);
    }));
    const auto& noAds = _needs->mNonConsumables.GetUnit<NoAdsNonConsumable>();
    _lifetime.Add(_needs->mNonConsumables.UnitsUpdated().Subscribe([this, &noAds](bool isDone) {
        if (isDone) NoAdsActive.Set(noAds.Activated()); // the saves may come from another device
    }));
    _lifetime.Add(noAds.UnitActivated.Subscribe([this] { NoAdsActive.Set(true); }));
    _rewarded.emplace(service.Rewarded(), _needs->scenes);
    FollowRewarded();
    FollowAppOpen();
    service.Initialize(_needs->adsConfig.Account);
}

void MAds::FollowRewarded() {
    IFullScreenAds& ads = _needs->iAdService.Rewarded();
    _lifetime.Add(ads.Displayed.Subscribe([this](const AdInformation& ad) {
        _needs->adEvents.ReportRewardDisplayed(ad.placement, ad.networkName, ad.networkPlacement);
        if (!_needs->prefsManager.HasKey(PrefKeys::FirstRewardShown))
            _needs->prefsManager.SetInt(PrefKeys::FirstRewardShown, 1);
    }));
    _lifetime.Add(ads.DisplayFailed.Subscribe([this](const AdInformation& ad) { OnDisplayFailed(ad); }));
    _lifetime.Add(ads.RewardReceived.Subscribe([this](const AdInformation& ad) { OnReceived(ad); }));
    _lifetime.Add(ads.Hidden.Subscribe([this](const AdInformation& ad) { OnHidden(ad); }));
}

void MAds::FollowAppOpen() {
    static constexpr const char* Place = "App_Open_Ads";
    IFullScreenAds& ads = _needs->iAdService.AppOpen();
    _lifetime.Add(ads.Displayed.Subscribe([this](const AdInformation&) {
        StopGame(true);
        _needs->adEvents.OnInterstitialStarted(Place);
    }));
    _lifetime.Add(ads.Hidden.Subscribe([this](const AdInformation& ad) {
        StopGame(false);
        _needs->adEvents.OnAppOpenFinished(ad);
    }));
    _lifetime.Add(ads.DisplayFailed.Subscribe([this](const AdInformation&) { StopGame(false); }));
}

void MAds::StopGame(bool isStopped) {
    _needs->clock.TimeScale = isStopped ? 0 : 1;
    _hold = isStopped ? _needs->mSceneLoader.HoldScene() : nullptr;
}

// Newcomers are to see the park first.
Task<> MAds::LazyAdsLoading() {
    if (_needs->gameStats.SessionNumber() <= 1) co_await Seconds{10};
    _needs->iAdService.AppOpen().Load();
    _needs->iAdService.Rewarded().Load();
    LoadingBegan.Raise();
}

void MAds::ShowAppOpen() {
    const bool isWanted = !NoAdsActive.Get() && _needs->gameStats.SessionNumber() >= 2 &&
                          _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::ShowAppOpenAd) &&
                          _needs->adsConfig.AdsEnabled;
    if (!isWanted || std::exchange(_appOpenShown, true)) return;
    if (_needs->iAdService.AppOpen().IsReady()) _needs->iAdService.AppOpen().Show();
}

bool MAds::IsRewardedAdReady() const {
    return !_needs->adsConfig.AdsEnabled || _needs->iAdService.Rewarded().IsReady();
}

void MAds::ShowRewardedAd(std::string place, AdViewType type, std::function<void(bool isEarned)> rewardCallback) {
    _adViewTypes[place] = type;
    _needs->adEvents.OnRewardedRequested(place);
    if (!_needs->iAdService.Rewarded().IsReady() || !_needs->adsConfig.AdsEnabled)
        return rewardCallback(!_needs->adsConfig.AdsEnabled);
    _rewardedEnded = std::move(rewardCallback);
    StopGame(true);
    _needs->adEvents.OnRewardedStarted(place, type, false, true);
    _needs->iAdService.Rewarded().Show(std::move(place));
}

// The ticket and what it earns are saved together.
void MAds::PayWithTicket(const std::string& place, AdViewType type,
                         const std::function<void(bool isEarned)>& rewardCallback) {
    if (_needs->gameStats.TicketsBalance().Get() == 0)
        return rewardCallback(false); // another finger spent it meanwhile
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->gameStats.UseTicket();
    const bool isFree = _needs->gameStats.IsLastTicketFree();
    _needs->adEvents.OnRewardedStarted(place, type, true, isFree);
    ReportFinished({.placement = place}, type, true, isFree);
    rewardCallback(true);
    RegisterAdTicket();
}

void MAds::ReportFinished(const AdInformation& ad, AdViewType type, bool isTicketUsed, bool isTicketFree) {
    _needs->adEvents.OnRewardedFinished(ad, type, isTicketUsed, isTicketFree);
    RewardFinished.Raise(isTicketUsed);
    _needs->adEvents.OnRewardSeen();
}

void MAds::RegisterAdTicket() {
    RegisterAdSkip();
    RewardedTicketed.Raise();
}

// It is the player's from here on, in one write. The ad is still there: time goes on, and what flies is seen, once it
// is closed.
void MAds::OnReceived(const AdInformation& ad) {
    const PrefsManager::Batch together(_needs->prefsManager);
    RewardReceived.Raise();
    if (!_rewardedEnded) return;
    _lastRewardedShowTime = _needs->clock.Now();
    ReportFinished(ad, _adViewTypes[ad.placement], false, true);
    Answer(true);
}

void MAds::OnHidden(const AdInformation& ad) {
    StopGame(false);
    _lastRewardedShowTime = _needs->clock.Now();
    if (_rewardedEnded) { // closed too early
        _needs->adEvents.OnRewardedSkipped(ad.placement, ad.networkName, ad.networkPlacement,
                                           _adViewTypes[ad.placement], false, true);
        Answer(false);
        RegisterAdSkip();
    }
    _needs->iAdService.Rewarded().Load();
}

void MAds::OnDisplayFailed(const AdInformation& ad) {
    StopGame(false);
    _needs->adEvents.OnRewardedFailed(ad.placement);
    _needs->iAdService.Rewarded().Load();
    if (_rewardedEnded) RegisterAdSkip();
    Answer(false);
}

void MAds::Answer(bool isEarned) {
    if (const auto ended = std::exchange(_rewardedEnded, {})) ended(isEarned);
}
