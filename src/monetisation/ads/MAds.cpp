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

void MAds::Construct(IAdService& service, Scenes& scenes, Clock& clock, const GameStats& stats, PrefsManager& prefs,
                     MAnalytics& analytics) {
    _service = &service;
    _scenes = &scenes;
    _clock = &clock;
    _stats = &stats;
    _prefs = &prefs;
    _mAnalytics = &analytics;
}

void MAds::Start(const char* name, Task<> task) const {
    _scenes->tasks.Start(name, _scenes->life.Token(), std::move(task));
}

void MAds::Initialize() {
    _lifetime.Add(_service->Initialized.SubscribeOnce([this] { Start("first ads", LazyAdsLoading()); }));
    _lifetime.Add(_service->RewardedLoaded.Subscribe([this] { _rewardRetryAttempt = 0; }));
    _lifetime.Add(_service->RewardedLoadFailed.Subscribe([this] { OnLoadFailed(); }));
    _lifetime.Add(_service->RewardedDisplayed.Subscribe([this](const AdInformation& ad) {
        _mAnalytics->ReportRewardDisplayed(ad.placement, ad.networkName, ad.networkPlacement);
        if (!_prefs->HasKey(PrefKeys::FirstRewardShown)) _prefs->SetInt(PrefKeys::FirstRewardShown, 1);
    }));
    _lifetime.Add(_service->RewardedDisplayFailed.Subscribe([this](const AdInformation& ad) { OnDisplayFailed(ad); }));
    _lifetime.Add(_service->RewardReceived.Subscribe([this](const AdInformation& ad) { OnReceived(ad); }));
    _lifetime.Add(_service->RewardedHidden.Subscribe([this](const AdInformation& ad) { OnHidden(ad); }));
    _service->Initialize();
}

// Newcomers are to see the park first.
Task<> MAds::LazyAdsLoading() {
    if (_stats->SessionNumber() <= 1) co_await Seconds{10};
    _service->LoadRewarded();
}

void MAds::OnLoadFailed() {
    ++_rewardRetryAttempt;
    Start("load an ad again", LoadRewardedAfter(std::exp2(std::min(6, _rewardRetryAttempt))));
}

Task<> MAds::LoadRewardedAfter(double seconds) {
    co_await Seconds{seconds};
    _service->LoadRewarded();
}

bool MAds::IsRewardedAdReady() const { return _service->IsRewardedReady(); }

void MAds::ShowRewardedAd(std::string place, AdViewType type, std::function<void(bool isEarned)> rewardCallback) {
    _adViewTypes[place] = type;
    _mAnalytics->OnRewardedRequested(place);
    if (!IsRewardedAdReady()) return rewardCallback(false);
    _rewardedEnded = std::move(rewardCallback);
    _clock->TimeScale = 0;
    _mAnalytics->OnRewardedStarted(place, false, true);
    _service->ShowRewarded(std::move(place));
}

void MAds::OnReceived(const AdInformation& ad) {
    RewardReceived.Raise();
    _clock->TimeScale = 1;
    if (!_rewardedEnded) return;
    _mAnalytics->OnRewardedFinished(ad.placement, false, true);
    Answer(true);
}

void MAds::OnHidden(const AdInformation& ad) {
    _clock->TimeScale = 1;
    if (_rewardedEnded) { // closed too early
        _mAnalytics->OnRewardedSkipped(ad.placement, false, true);
        Answer(false);
    }
    _service->LoadRewarded();
}

void MAds::OnDisplayFailed(const AdInformation& ad) {
    _clock->TimeScale = 1;
    _mAnalytics->OnRewardedFailed(ad.placement);
    _service->LoadRewarded();
    Answer(false);
}

void MAds::Answer(bool isEarned) {
    if (const auto ended = std::exchange(_rewardedEnded, {})) ended(isEarned);
}
