#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "analytics/ads/AdViewType.h"
#include "core/scenes/MSceneLoader.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Task.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Given.h"
#include "monetisation/ads/LoadedAds.h"

class AdEvents;
class AdsConfig;
class IAdService;
class MNonConsumables;
class MRemoteConfig;
class PrefsManager;
class Scenes;
class GameStats;
struct AdInformation;

// Rewarded ads (advertisements, videos): keeps one loaded, shows it, and answers once whether it was earned. The time
// of the game stands still meanwhile, and its scene stays. It also starts the ad service, and shows the ad that may
// greet who opens the game.
class MAds {
public:
    Signal<> RewardReceived;     // by watching an ad
    Signal<> RewardedTicketed;   // by a ticket instead
    Signal<bool> RewardFinished; // either, as it is reported; true: by a ticket
    Signal<> LoadingBegan;       // the first rewarded ad is asked for: other kinds follow
    Reactive<bool> NoAdsActive;  // bought: only ads that the player asks for are left

    void Initialize(); // once the remote values are there

    bool IsRewardedAdReady() const; // or the reward is free
    void ShowRewardedAd(std::string place, AdViewType type, std::function<void(bool isEarned)> rewardCallback);
    void PayWithTicket(const std::string& place, AdViewType type,
                       const std::function<void(bool isEarned)>& rewardCallback);
    void RegisterAdTicket();
    void ShowAppOpen(); // once a start; what isn't loaded by then is missed

    // When one was last watched, and when one was last left early, failed or was paid with a ticket. None yet: never.
    std::optional<Instant> LastRewardedShowTime() const { return _lastRewardedShowTime; }
    std::optional<Instant> LastRewardSkipTime() const { return _lastRewardSkipTime; }

private:
    void FollowRewarded();
    void FollowAppOpen();
    Task<> LazyAdsLoading();
    void StopGame(bool isStopped);
    void OnReceived(const AdInformation& ad);
    void OnHidden(const AdInformation& ad);
    void OnDisplayFailed(const AdInformation& ad);
    void Answer(bool isEarned);
    void ReportFinished(const AdInformation& ad, AdViewType type, bool isTicketUsed, bool isTicketFree);
    void RegisterAdSkip() { _lastRewardSkipTime = _needs->clock.Now(); } // no other ad comes soon

    friend Container;
    struct Needs {
        IAdService& iAdService;
        const AdsConfig& adsConfig;
        Scenes& scenes;
        MSceneLoader& mSceneLoader;
        Clock& clock;
        GameStats& gameStats;
        PrefsManager& prefsManager;
        const MRemoteConfig& mRemoteConfig;
        const MNonConsumables& mNonConsumables;
        AdEvents& adEvents;
    };
    Given<Needs> _needs;
    std::function<void(bool)> _rewardedEnded;       // who waits for an answer
    MSceneLoader::Hold _hold;                       // while an ad is on the screen
    std::map<std::string, AdViewType> _adViewTypes; // by placement
    std::optional<LoadedAds> _rewarded;
    std::optional<Instant> _lastRewardedShowTime, _lastRewardSkipTime;
    bool _appOpenShown = false; // or missed
    Subscriptions _lifetime;
};
