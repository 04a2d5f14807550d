#include "monetisation/ads/MAds.h"

#include <algorithm>
#include <cmath>

#include "analytics/MAnalytics.h"
#include "core/script/Answers.h"
#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Scenes.h"
#include "platform/ads/IAdService.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

static const ServiceKind<MAds> mAdsKind;
static const AnswerOf<MAds> adAnswer("ad", &MAds::IsRewardedAdReady);

void MAds::Start(const char* name, Task<> task) const {
    _needs->scenes.tasks.Start(name, _needs->scenes.life.Token(), std::move(task));
}

void MAds::Initialize() {
    _lifetime.Add(_needs->iAdService.Initialized.SubscribeOnce([this] { Start("first ads", LazyAdsLoading()); }));
    _lifetime.Add(_needs->iAdService.RewardedLoaded.Subscribe([this] { _rewardRetryAttempt = 0; }));
    _lifetime.Add(_needs->iAdService.RewardedLoadFailed.Subscribe([this] { OnLoadFailed(); }));
    _lifetime.Add(_needs->iAdService.RewardedDisplayed.Subscribe([this](const AdInformation& ad) {
        _needs->mAnalytics.ReportRewardDisplayed(ad.placement, ad.networkName, ad.networkPlacement);
        if (!_needs->prefsManager.HasKey(PrefKeys::FirstRewardShown))
            _needs->prefsManager.SetInt(PrefKeys::FirstRewardShown, 1);
    }));
    _lifetime.Add(
        _needs->iAdService.RewardedDisplayFailed.Subscribe([this](const AdInformation& ad) { OnDisplayFailed(ad); }));
    _lifetime.Add(_needs->iAdService.RewardReceived.Subscribe([this](const AdInformation& ad) { OnReceived(ad); }));
    _lifetime.Add(_needs->iAdService.RewardedHidden.Subscribe([this](const AdInformation& ad) { OnHidden(ad); }));
    _lifetime.Add(_needs->iAdService.RevenuePaid.Subscribe([this](const AdInformation& ad) {
        _needs->mAnalytics.OnAdImpression(ad);
        _needs->mAnalytics.OnCustomAdImpression(ad);
    }));
    _needs->iAdService.Initialize();
}

// Newcomers are to see the park first.
Task<> MAds::LazyAdsLoading() {
    if (_needs->gameStats.SessionNumber() <= 1) co_await Seconds{10};
    _needs->iAdService.LoadRewarded();
}

void MAds::OnLoadFailed() {
    ++_rewardRetryAttempt;
    Start("load an ad again", LoadRewardedAfter(std::exp2(std::min(6, _rewardRetryAttempt))));
}

Task<> MAds::LoadRewardedAfter(double seconds) {
    co_await Seconds{seconds};
    _needs->iAdService.LoadRewarded();
}

bool MAds::IsRewardedAdReady() const { return _needs->iAdService.IsRewardedReady(); }

void MAds::ShowRewardedAd(std::string place, AdViewType type, std::function<void(bool isEarned)> rewardCallback) {
    _adViewTypes[place] = type;
    _needs->mAnalytics.OnRewardedRequested(place);
    if (!IsRewardedAdReady()) return rewardCallback(false);
    _rewardedEnded = std::move(rewardCallback);
    _needs->clock.TimeScale = 0;
    _needs->mAnalytics.OnRewardedStarted(place, type, false, true);
    _needs->iAdService.ShowRewarded(std::move(place));
}

// The ticket and what it earns are saved together.
void MAds::PayWithTicket(const std::string& place, AdViewType type,
                         const std::function<void(bool isEarned)>& rewardCallback) {
    if (_needs->gameStats.TicketsBalance().Get() == 0)
        return rewardCallback(false); // another finger spent it meanwhile
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->gameStats.UseTicket();
    const bool isFree = _needs->gameStats.IsLastTicketFree();
    _needs->mAnalytics.OnRewardedStarted(place, type, true, isFree);
    _needs->mAnalytics.OnRewardedFinished({.placement = place}, type, true, isFree);
    _needs->mAnalytics.OnRewardSeen();
    rewardCallback(true);
    RegisterAdTicket();
}

void MAds::OnReceived(const AdInformation& ad) {
    RewardReceived.Raise();
    _needs->clock.TimeScale = 1;
    if (!_rewardedEnded) return;
    _needs->mAnalytics.OnRewardedFinished(ad, _adViewTypes[ad.placement], false, true);
    _needs->mAnalytics.OnRewardSeen();
    Answer(true);
}

void MAds::OnHidden(const AdInformation& ad) {
    _needs->clock.TimeScale = 1;
    if (_rewardedEnded) { // closed too early
        _needs->mAnalytics.OnRewardedSkipped(ad.placement, ad.networkName, ad.networkPlacement,
                                             _adViewTypes[ad.placement], false, true);
        Answer(false);
    }
    _needs->iAdService.LoadRewarded();
}

void MAds::OnDisplayFailed(const AdInformation& ad) {
    _needs->clock.TimeScale = 1;
    _needs->mAnalytics.OnRewardedFailed(ad.placement);
    _needs->iAdService.LoadRewarded();
    Answer(false);
}

void MAds::Answer(bool isEarned) {
    if (const auto ended = std::exchange(_rewardedEnded, {})) ended(isEarned);
}
