#include "monetisation/ads/banner/MBanner.h"

#include "analytics/events/AdEvents.h"
#include "config/remote/MRemoteConfig.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/content/Services.h"
#include "engine/scene/Scenes.h"
#include "monetisation/ads/AdsConfig.h"
#include "monetisation/ads/MAds.h"
#include "monetisation/ads/MoreAdsForGoogle.h"
#include "platform/ads/IAdService.h"
#include "ui/base/SafeAreaHelper.h"

namespace RemoteKeys {
static const RemoteKey<bool> BannerOnBottom{"banner_on_bottom"};
static const RemoteKey<int> BannerStartSlideLevel{"banner_start_slide_level"};
static const RemoteKey<bool> ShowBanner{"show_banner"};
} // namespace RemoteKeys

static const ServiceKind<MBanner> mBannerKind;

void MBanner::Construct() {
    _lifetime.Add(_needs->mAds.LoadingBegan.SubscribeOnce(
        [this] { _needs->scenes.tasks.Start("banner", _needs->scenes.life.Token(), ShowLater()); }));
    _lifetime.Add(_needs->iAdService.Banner().Loaded.Subscribe([this](float height) { OnLoaded(height); }));
    _lifetime.Add(_needs->mAds.NoAdsActive.Subscribe([this](bool isActive) {
        if (isActive) HideBanner();
    }));
}

Task<> MBanner::ShowLater() {
    co_await Seconds{30};
    if (IsWanted()) ShowBanner();
}

bool MBanner::IsWanted() const {
    return _needs->moreAdsForGoogle.ForcesBanner() ||
           (_needs->adsConfig.AdsEnabled && _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::ShowBanner) &&
            !_needs->mAds.NoAdsActive.Get());
}

// In the first park the slide comes first.
void MBanner::ShowBanner() {
    const int wantedLevel = _needs->mRemoteConfig.GetIntValue(RemoteKeys::BannerStartSlideLevel);
    const auto show = [this](int) {
        if (!IsWanted()) return; // bought meanwhile
        _isShown = true;
        Place();
    };
    if (_needs->gameStats.LevelNumber() != 0) return show(0);
    _lifetime.Add(First(
        _needs->levelStats.Station(StationType::Slide).UpgradedLevelNumber,
        [wantedLevel](int level) { return level >= wantedLevel; }, show));
}

void MBanner::Place() {
    _needs->iAdService.Banner().Show(_needs->mRemoteConfig.GetBooleanValue(RemoteKeys::BannerOnBottom));
}

void MBanner::SwitchPlacing() {
    MRemoteConfig& remote = _needs->mRemoteConfig;
    remote.OverrideBooleanValue(RemoteKeys::BannerOnBottom, !remote.GetBooleanValue(RemoteKeys::BannerOnBottom));
    if (_isShown) Place(); // the interface follows once it is there
}

void MBanner::OnLoaded(float height) {
    _needs->safeAreaHelper.ShowBanner(height, _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::BannerOnBottom));
    if (!std::exchange(_wasSeen, true))
        _needs->adEvents.OnAdViewInteraction("banner", AdViewType::Banner, false, false);
}

void MBanner::HideBanner() {
    if (!std::exchange(_isShown, false)) return;
    _needs->iAdService.Banner().Hide();
    _needs->safeAreaHelper.HideBanner();
    _needs->adEvents.OnBannerClosed();
}
