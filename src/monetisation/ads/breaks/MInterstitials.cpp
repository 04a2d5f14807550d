#include "monetisation/ads/breaks/MInterstitials.h"

#include <spdlog/spdlog.h>

#include <variant>

#include "analytics/events/AdEvents.h"
#include "config/remote/MRemoteConfig.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/content/Services.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/WidgetTouches.h"
#include "monetisation/ads/AdsConfig.h"
#include "monetisation/ads/MAds.h"
#include "monetisation/ads/MoreAdsForGoogle.h"
#include "monetisation/ads/breaks/AdBreakCanvas.h"
#include "platform/ads/IAdService.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "ui/queue/QueuedEventsController.h"

namespace RemoteKeys {
static const RemoteKey<bool> FirstInterAfterFirstReward{"first_inter_after_first_reward"};
static const RemoteKey<bool> ShowAdBreakScreen{"show_ad_break_screen"};
static const RemoteKey<int> SkipAfterAnyInter{"skip_after_any_inter"};
static const RemoteKey<int> SkipAfterAnyRewarded{"skip_after_any_rewarded"};
static const RemoteKey<int> SkipAfterAppStart{"skip_after_app_start"};
static const RemoteKey<int> SkipAfterRewardSkip{"skip_after_reward_skip"};
} // namespace RemoteKeys

static const ServiceKind<MInterstitials> mInterstitialsKind;

static constexpr QueuedEventType InterstitialType{"InterstitialEvent", 250};

class MInterstitials::InterstitialEvent : public QueuedEvent<MInterstitials, std::monostate> {
public:
    explicit InterstitialEvent(MInterstitials& ads) : QueuedEvent(&ads, {}, InterstitialType) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        _eventHolder->_onInterEventEnded = [this] { InvokeEnded(); };
        _eventHolder->Play();
    }
    void AbandonEvent() override {
        if (_eventHolder) _eventHolder->_onInterEventEnded = nullptr;
        QueuedEvent::AbandonEvent();
    }
};

void MInterstitials::Construct() {
    IFullScreenAds& ads = _needs->iAdService.Interstitial();
    _loaded.emplace(ads, _needs->scenes);
    _lifetime.Add(_needs->mAds.LoadingBegan.SubscribeOnce(
        [this] { _needs->scenes.tasks.Start("first interstitial", _needs->scenes.life.Token(), LoadFirst()); }));
    _lifetime.Add(ads.Displayed.Subscribe([this](const AdInformation& ad) {
        _needs->adEvents.ReportInterDisplayed(ad.placement, ad.networkName, ad.networkPlacement);
        _needs->clock.TimeScale = 0;
    }));
    _lifetime.Add(ads.Hidden.Subscribe([this](const AdInformation& ad) { OnHidden(ad); }));
    _lifetime.Add(ads.DisplayFailed.Subscribe([this](const AdInformation&) {
        EndAd();
        EndEvent();
    }));
}

Task<> MInterstitials::LoadFirst() {
    co_await Seconds{30};
    _needs->iAdService.Interstitial().Load();
}

void MInterstitials::RegisterAdBreak(AdBreakCanvas& overlay) {
    if (AdBreakCanvas* former = Overlay()) former->Queue().RemoveEvents(InterstitialType);
    std::erase_if(_overlays, [&](const auto& other) { return !other || other.Get() == &overlay; });
    _overlays.push_back(overlay);
}

AdBreakCanvas* MInterstitials::Overlay() const {
    const auto last =
        std::find_if(_overlays.rbegin(), _overlays.rend(), [](const auto& overlay) { return bool(overlay); });
    return last == _overlays.rend() ? nullptr : last->Get();
}

void MInterstitials::ShowInterstitialWithDelay(std::string place, float seconds, std::function<void()> callback) {
    const AdBreakGift gift = Overlay() ? Overlay()->ChooseGift() : AdBreakGift{.gems = 1};
    _needs->scenes.tasks.Start("ad break", _needs->scenes.life.Token(),
                               ShowAfter(std::move(place), seconds, gift, std::move(callback)));
}

Task<> MInterstitials::ShowAfter(std::string place, float seconds, AdBreakGift gift, std::function<void()> callback) {
    co_await Seconds{static_cast<double>(seconds)};
    ShowInterstitial(place, gift, std::move(callback));
}

void MInterstitials::ShowInterstitial(const std::string& place, AdBreakGift gift, std::function<void()> callback) {
    spdlog::debug("Show inter {}", place);
    const auto refuse = [&callback] {
        if (callback) callback();
    };
    if (!IsWelcome()) return refuse();
    _needs->adEvents.OnInterstitialRequest(place);
    if (!IsDue()) return refuse();
    if (const auto earlier = std::exchange(_interstitialCallback, std::move(callback))) earlier();
    _lastInterstitialShowTime = _needs->clock.Now();
    _interPlace = place;
    _gift = gift;
    Overlay()->Queue().AddEvent(std::make_shared<InterstitialEvent>(*this));
}

// Not for who bought peace from them, nor before the player knows the park and has chosen an ad once.
bool MInterstitials::IsWelcome() const {
    const bool isForced = _needs->moreAdsForGoogle.Enabled();
    const bool knowsPark = _needs->gameStats.LevelNumber() != 0 || _needs->levelStats.StarsLevel.Get() != 0;
    const bool knowsAds = !_needs->mRemoteConfig.GetBooleanValue(RemoteKeys::FirstInterAfterFirstReward) ||
                          _needs->prefsManager.HasKey(PrefKeys::FirstRewardShown);
    return !_needs->mAds.NoAdsActive.Get() && (isForced || (knowsPark && knowsAds)) && Overlay() &&
           !Overlay()->Queue().HoldsEvent(InterstitialType);
}

int MInterstitials::SecondsBetween() const {
    return _needs->moreAdsForGoogle.Enabled() ? MoreAdsForGoogle::InterstitialTimeout
                                              : _needs->mRemoteConfig.GetIntValue(RemoteKeys::SkipAfterAnyInter);
}

static bool IsPast(const Clock& clock, std::optional<Instant> since, int seconds) {
    return !since || clock.Now() - *since >= std::chrono::seconds(seconds);
}

bool MInterstitials::IsDue() const {
    const MRemoteConfig& remote = _needs->mRemoteConfig;
    const Clock& clock = _needs->clock;
    return (_needs->moreAdsForGoogle.Enabled() ||
            clock.UnscaledTime() >= remote.GetIntValue(RemoteKeys::SkipAfterAppStart)) &&
           IsPast(clock, _lastInterstitialShowTime, SecondsBetween()) &&
           IsPast(clock, _needs->mAds.LastRewardedShowTime(), remote.GetIntValue(RemoteKeys::SkipAfterAnyRewarded)) &&
           IsPast(clock, _needs->mAds.LastRewardSkipTime(), remote.GetIntValue(RemoteKeys::SkipAfterRewardSkip)) &&
           _needs->iAdService.Interstitial().IsReady() && _needs->adsConfig.AdsEnabled;
}

void MInterstitials::Play() {
    if (_needs->mAds.NoAdsActive.Get()) return SkipAd(); // bought while it waited
    _hold = _needs->mSceneLoader.HoldScene();
    _needs->widgetTouches.LetGo(); // a button held down would go on behind the ad
    if (_needs->mRemoteConfig.GetBooleanValue(RemoteKeys::ShowAdBreakScreen))
        Overlay()->AnimateAdBreakCanvas([this] { ShowInterMethod(); }, _gift);
    else
        ShowInterMethod();
}

void MInterstitials::ShowInterMethod() {
    if (_needs->mAds.NoAdsActive.Get()) return SkipAd(); // bought while the break announced itself
    _needs->clock.TimeScale = 0;
    _needs->iAdService.Interstitial().Show();
    _needs->adEvents.OnInterstitialStarted(_interPlace);
}

void MInterstitials::OnHidden(const AdInformation& ad) {
    _lastInterstitialShowTime = _needs->clock.Now();
    EndAd();
    _needs->adEvents.OnInterstitialFinished(ad);
    InterstitialViewed.Raise();
    EndEvent();
}

void MInterstitials::EndAd() {
    _needs->clock.TimeScale = 1;
    _needs->iAdService.Interstitial().Load();
    EndBreak();
}

// Also when the ad failed, or nobody needs to see it any more: what was promised is given.
void MInterstitials::EndBreak() {
    if (Overlay()) Overlay()->HideAdBreakCanvas();
    _hold = nullptr;
    if (const auto callback = std::exchange(_interstitialCallback, {})) callback();
}

void MInterstitials::SkipAd() {
    EndBreak();
    EndEvent();
}

void MInterstitials::EndEvent() {
    if (const auto end = std::exchange(_onInterEventEnded, {})) end();
}
